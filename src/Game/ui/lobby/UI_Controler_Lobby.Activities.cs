namespace Ostrel.Game;

// Activities that run for a time bring their own pictures, which stand below the daily gift.
public partial class UI_Controler_Lobby
{
    private const string IconEnding = "_SpecialActivityIcon.prefab";

    /// <summary>Away until the first picture has come.</summary>
    public SceneObject ContainerActivity;

    /// <summary>Those whose pictures were asked for.</summary>
    private readonly HashSet<int> loaded_activities = [];

    private void NotifyLobbyUpdateActivity(List<Activity> activities)
    {
        foreach (var activity in activities ?? [])
        {
            if (activity != null && loaded_activities.Add(activity.ID))
            {
                activity.getPrefabAsync<Activity, SceneObject>(activity.Meta.name_ + IconEnding, activity, placeIcon);
            }
        }
    }

    private void placeIcon(Activity activity, SceneObject icon)
    {
        if (activity == null || icon == null)
        {
            return;
        }

        if (!ContainerActivity.Alive())
        {
            icon.ReleaseNow();
            return;
        }

        icon.SetParent(ContainerActivity, keepWorldPlacement: false);
        (icon.LocalPosition, icon.LocalScale, icon.Active) = (Vector3.Zero, Vector3.One, true);
        if (icon.GetInTree<LobbyIconActivity>(hiddenToo: true) is { } link)
        {
            link.activityIns = activity;
            var atlases = UI_TolvManager._instance.SpecialAtlases;
            if (icon.GetInTree<Image>(hiddenToo: true) is { } picture && !atlases.Contains(picture.Atlas))
            {
                atlases.Add(picture.Atlas);
            }
        }

        ContainerActivity.Active = true;
        ContainerActivity.Get<GridLayout>().LayOut();
    }

    /// <summary>What the player calls the goods that an activity brought.</summary>
    private void GetClientI18nGoodListResponse(LinkedList<StringPairPack> names, int goodsID, int activityID)
    {
        var hub = UI_TolvManager._instance;
        hub.EndRotate();
        hub.propActivityList.Add(new([.. names ?? []], goodsID, activityID));
    }
}
