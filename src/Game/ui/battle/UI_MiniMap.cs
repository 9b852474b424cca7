using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel.Game;

/// <summary>The small map on the battle screen: whose units stand where, and what the camera sees. It also leads the camera.</summary>
public partial class UI_MiniMap : Component
{
    private const float Thousandth = 0.001f;

    /// <summary>What a map's picture covers of the field, and the point in its middle.</summary>
    private sealed record Field(Vector2 Size, Vector2 Middle);

    private static readonly Field small = new(new(195.5f, 143), new(137, 132)), large = new(new(428.5f, 291), new(217.75f, 139));

    /// <summary>Holds all that moves on the map, and is as large as its picture.</summary>
    public Widget wgtMini;
    public SceneObject go_1v1, go_4v4;

    /// <summary>By seat, then by king.</summary>
    public Image[] playerPosIco = [], playerPosIco_1v1 = [], kingIco = [], kingIco_1v1 = [];

    /// <summary>Frames what the camera sees.</summary>
    public Image goCamOnMap;
    public float camWidth1v1 = 75, camWidth4v4 = 48;

    /// <summary>A teammate has sent creeps: shown at his side's yard.</summary>
    public SceneObject goTeamMateSendWoodMonsterNotice;
    public SceneObject[] woodMonsterPool = [];

    /// <summary>Somebody gets through to a king: shown at the eastern or the western one.</summary>
    public SceneObject goLeakAni;
    public SceneObject[] tsLeakMonster1v1 = [], tsLeakMonster4v4 = [];

    private readonly List<Image> dotsList = [];

    private static Field field => SceneSwitcher.is1V1 ? small : large;

    protected override void OnStarted()
    {
        var isSmall = SceneSwitcher.is1V1;
        goTeamMateSendWoodMonsterNotice.Active = goLeakAni.Active = false;
        go_1v1.Active = isSmall;
        go_4v4.Active = !isSmall;
        UI_SceneCamCtl.setIs_1v1_map_mode(isSmall);
        var size = goCamOnMap.Size;
        goCamOnMap.Size = new Vector2(isSmall ? camWidth1v1 : camWidth4v4, size.Y * (isSmall ? 1 : camWidth4v4 / camWidth1v1));
        if (PlayerManager.player is { } me)
        {
            showSides(me, isSmall ? playerPosIco_1v1 : playerPosIco, isSmall ? kingIco_1v1 : kingIco);
        }

        UpdateMapCamFream();
    }

    public void UpdateMiniMapDots(UIManager.MiniDotInfo[] allMiniDotInfos, int count)
    {
        while (dotsList.Count > Math.Max(0, count))
        {
            // Which dot stands for whom doesn't matter; the last one leaves the others in their places.
            dotsList[^1].Object.Recycle();
            dotsList.RemoveAt(dotsList.Count - 1);
        }

        while (dotsList.Count < count)
        {
            var dot = UI_PrefabMgr.getPrefab(WND.MAP_DOT).Spawn(wgtMini.Object, true);
            dot.LocalScale = Vector3.One;
            dotsList.Add(dot.Need<Image>());
        }

        for (var i = 0; i < count; i++)
        {
            var info = allMiniDotInfos[i];
            dotsList[i].Picture = info.color switch
            {
                UIManager.DotColor_Red => "em_dot_1",
                UIManager.DotColor_Blue => "mate_dot_1",
                _ => "self_dot_1",
            };
            dotsList[i].Object.LocalPosition = toMap(new Vector2(info.posV2.x, info.posV2.z) * Thousandth);
        }
    }

    public void UpdateMapCamFream()
    {
        var centre = CameraHelper.getCurrentCenter();
        goCamOnMap.Object.LocalPosition = toMap(new Vector2(centre.X, centre.Z));
    }

    /// <summary>The camera looks where the finger is.</summary>
    public void OnSceneCamPosChanged()
    {
        if (UI_PrefabMgr.isBattle()?.tuhook.preViewpointChangeAction() == false)
        {
            return;
        }

        var finger = wgtMini.Object.ToLocal(InterfaceRoot.ToWorld(Touches.Position));
        UI_SceneCamCtl.LookAt(kingBelow(finger) ?? new Vector2(finger.X, finger.Y) / wgtMini.Size * field.Size + field.Middle);
        UpdateMapCamFream();

        // Who goes to his lane wants to build there.
        if (View.PlayerManager.Instance.CurrentPlayer?.looksAtOwnField() == true)
        {
            UIManager.SetUIModeGoHome();
        }
    }

    /// <summary>Somebody of the own side has sent creeps.</summary>
    public void OnNoticeWoodMonsterLaunched()
    {
        if (!SceneSwitcher.is1V1 && PlayerManager.player is { } me)
        {
            play(goTeamMateSendWoodMonsterNotice, woodMonsterPool[me.eastOrWest == KingPos.East ? 0 : 1]);
        }
    }

    public void OnTeamMateSendWoodMonsterNoticeTweenFinish() => goTeamMateSendWoodMonsterNotice.Active = false;

    public void ShowLeakAni(int kingPos) => play(goLeakAni, (SceneSwitcher.is1V1 ? tsLeakMonster1v1 : tsLeakMonster4v4)[kingPos == (int)KingPos.East ? 0 : 1]);

    public void LeakAniTweenFinish() => goLeakAni.Active = false;

    public void ForceClearMiniMapItems() => UpdateMiniMapDots([], 0);

    /// <summary>Who taps a crown wants to see the king. A crown covers so much of the field that he could stand above the picture.</summary>
    private Vector2? kingBelow(Vector3 finger)
    {
        var crowns = SceneSwitcher.is1V1 ? kingIco_1v1 : kingIco;
        var touched = Array.FindIndex(crowns, crown => Area.Around(flat(crown.Object.LocalPosition), crown.Size).Contains(flat(finger)));
        return touched >= 0 && KingBattle.getKingTransform(touched == 0 ? KingPos.West : KingPos.East) is { } king && king.Alive()
            ? new Vector2(king.Position.X, king.Position.Z) : null;

        static Vector2 flat(Vector3 place) => new(place.X, place.Y);
    }

    private static void play(SceneObject notice, SceneObject place)
    {
        notice.Position = place.Position;
        notice.Active = true;
        Tween.RestartAll(notice);
    }

    private Vector3 toMap(Vector2 place) => new((place - field.Middle) / field.Size * wgtMini.Size, 0);

    /// <summary>The own side is blue, wherever it is.</summary>
    private static void showSides(Player me, Image[] seats, Image[] kings)
    {
        var table = ComputeContext.battleManager.table;
        var half = seats.Length / 2;
        var isWest = me.position <= 4;
        for (var i = 0; i < seats.Length; i++)
        {
            seats[i].Picture = i < half == isWest ? "mp_s" : "mp_e";
            if (half > 1)
            {
                seats[i].Picture = i + 1 == me.position ? "mp_slf" : seats[i].Picture;
                seats[i].Object.Active = table?.getPlayerByPos((byte)(i + 1)) is { playerType: not Player.PlayerType.Invisible };
            }
        }

        kings[isWest ? 0 : 1].Picture = "kingtubiao";
        kings[isWest ? 1 : 0].Picture = "kingtubiao1";
    }
}
