namespace Ostrel.Game;

// Activities that run for a time bring their own pictures, which stand below the daily gift.
public partial class UI_Controler_Lobby
{
    private const string IconEnding = "_SpecialActivityIcon.prefab";

    /// <summary>Away until the first picture has come.</summary>
    public SceneObject ContainerActivity;

    /// <summary>Those whose pictures were asked for, by their numbers.</summary>
    private readonly Dictionary<int, Activity> loaded_activities = [];

    private void NotifyLobbyUpdateActivity(List<Activity>? activities)
    {
        dropEnded(activities ?? []);
        foreach (var activity in activities ?? [])
        {
            if (activity != null && loaded_activities.TryAdd(activity.ID, activity))
            {
                activity.getPrefabAsync<Activity, SceneObject>(activity.Meta.name_ + IconEnding, activity, placeIcon);
                GetGoodAppendSendToLogic(activity);
            }
        }
    }

    /// <summary>A picture whose package has gone, or has another one in its place, would lead to a screen without a window.</summary>
    private void dropEnded(List<Activity> running)
    {
        foreach (var (id, ended) in loaded_activities.Where(loaded => !running.Contains(loaded.Value)).ToArray())
        {
            loaded_activities.Remove(id);
            ContainerActivity.GetAllInTree<LobbyIconActivity>(hiddenToo: true).Find(icon => icon.activityIns == ended)?.Object.ReleaseNow();
            ContainerActivity.Need<GridLayout>().LayOut();
        }
    }

    /// <summary>What the activity adds to the game's goods. How players call them is asked once.</summary>
    private static void GetGoodAppendSendToLogic(Activity activity) =>
        activity.getPrefabProtoAsync<Activity, TextAsset>(ActivityGoods.Table, activity, static (from, table) =>
        {
            // Deciphering changes the bytes.
            var loader = new JsonLoader();
            if (table == null || !loader.LoadContent([.. table.Bytes]))
            {
                return;
            }

            try
            {
                ComputeContext.scriptDataManager.upgradeGoodsData(loader.readScriptData()!);
                foreach (var goods in JsonMapper.ToObject<GoodsData>(loader.readScriptData()!).prop ?? [])
                {
                    if (!UI_TolvManager._instance.ActiviyAddPropIds.Contains(goods.id))
                    {
                        UI_TolvManager._instance.ActiviyAddPropIds.Add(goods.id);
                        UI_TolvManager._instance.Ask(
                            new GetGoodsTexts(Lobby.Me, App.systemLanguage, (byte)Goods.GoodsType.Prop, goods.id, from.ID), GetClientI18nGoodListResponse, quietly: true);
                    }
                }
            }
            catch (FormatException failure)
            {
                EngineLog.Warning($"The goods of activity {from.ID} can't be read: {failure.Message}");
            }
        });

    private void placeIcon(Activity? activity, SceneObject? icon)
    {
        if (activity == null || icon == null)
        {
            return;
        }

        if (!ContainerActivity.Alive() || loaded_activities.GetValueOrDefault(activity.ID) != activity)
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
            if (icon.GetInTree<Image>(hiddenToo: true) is { Atlas: { } atlas } && !atlases.Contains(atlas))
            {
                atlases.Add(atlas);
            }
        }

        ContainerActivity.Active = true;
        ContainerActivity.Need<GridLayout>().LayOut();
    }

    /// <summary>What the player calls the goods that an activity brought.</summary>
    private static void GetClientI18nGoodListResponse(GetGoodsTexts.Answer answer)
    {
        UI_TolvManager._instance.propActivityList.Add(new([.. answer.texts ?? []], answer.goodsID, answer.activityID));
        if (UI_TolvManager.getNewGoodsListByGoodId(answer.goodsID) is { } told)
        {
            // So every room calls them as it calls all others.
            Texts.Add(told.spriteName + "selfName", told.name);
            Texts.Add(told.spriteName + "purpose", told.purpose);
            Texts.Add(told.spriteName + "description", told.descripition);
        }
    }
}
