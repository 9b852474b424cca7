using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel.Game;

// What the battle tells its screen. Without a screen nothing happens.
public partial class UIManager
{
    /// <summary>A unit on the small map.</summary>
    public struct MiniDotInfo
    {
        public int monsterId;

        /// <summary>One of the colours of bars and dots.</summary>
        public byte color;
        public AstarDef.V2 posV2;
    }

    /// <summary>How often the battle's camera was moved since the login. Who remembers the number learns whether somebody else moved it.</summary>
    public static int sceneCamChangedTimes;

    private static UI_Controler_BattleField? hud => UI_PrefabMgr.isBattle();

    /// <summary>The first round brings the battle's screen.</summary>
    public static void OnStartRound(LevelInfo levelInfo, byte step)
    {
        UI_PrefabMgr.getShownComponent<UI_WndReadyControler>(WND.READY)?.enteringBattle = true;
        UI_PrefabMgr.destroyWnd(WND.PLAYER_INFO_HINT, WND.WND_3DLOADING_STATUS);
        if (levelInfo.level == 1)
        {
            UI_PrefabMgr.setState(UISTATE.BATTLE, false);
            createPools();
        }

        hud?.OnBuildStart(levelInfo, step);
    }

    public static void NoticeConnectionState(bool connected) => hud?.SetOnlineNotice(connected);

    public static void SetUIModeGoHome() => hud?.SetKingMode(false);

    public static void SetUIModeGoKing() => hud?.SetKingMode(true);

    /// <summary>Somebody wants the king.</summary>
    public static void SetCatchKingControlNotice(bool visable) => hud?.SetCatchKingControlNoticIcoVisable(visable);

    /// <param name="fCD">Seconds until the button can be used again.</param>
    public static void SetBtnActive(EM_BATTLEFIELD_BTN_ID btnID, bool active, float fCD)
    {
        if (btnID != EM_BATTLEFIELD_BTN_ID.BTN_DRAG_CHOOSE_HERO || novicePacksStateInLogin)
        {
            hud?.SetBtnActive(btnID, active, fCD);
        }
    }

    public static void SetKingHpWarning(bool show, object caller) => hud?.SetHealBtnAnimation(show);

    /// <summary>A new line above the battle.</summary>
    public static void ShowAlertMsg(string strMsg) => hud?.AddAlertMsg(strMsg, null, -1);

    /// <summary>It no longer holds.</summary>
    internal static void TakeBackAlertMsg(string strMsg) => hud?.lines.TakeBack(strMsg);

    public static void OnTeammatesSendWoodMonster() => hud?.OnNoticeWoodMonsterLaunched();

    public static void OnTeammatesTreatingKing(long playerId) => hud?.SetTreatKingTrigered(playerId);

    public static void OnLeakMonster(KingPos kingPos) => hud?.minimap.ShowLeakAni((int)kingPos);

    public static void ShowMonstersOnMiniMap(MiniDotInfo[] allMiniDotInfos, int count) => hud?.minimap.UpdateMiniMapDots(allMiniDotInfos, count);

    /// <summary>A record shows the fighter that its player chose.</summary>
    public static void OnShowSelectCollectedMonster(List<string>? collectedMonsters, string selectedMonster)
    {
        if (hud == null || collectedMonsters == null || string.IsNullOrEmpty(selectedMonster))
        {
            return;
        }

        UI_PrefabMgr.showWnd(WND.WND_BTL_SEL_MONSTER);
        var choice = UI_PrefabMgr.getWndComponent<UI_ControlerBtlCollectedMonster>(WND.WND_BTL_SEL_MONSTER);
        choice.OnLogicInitList(null, collectedMonsters);
        choice.OnLogicReplaySetSelItem(selectedMonster);
    }

    /// <summary>What can be done with a unit. While another one is being moved, that ends first.</summary>
    public static bool ShowMonsterPropertyMenu(int monsterId, int salePrice, Dictionary<string, int>? dicUpgradeList)
    {
        if (AgentMoveController.isMoving)
        {
            AgentMoveController.cancel();
            return false;
        }

        return hud?.ShowMenu(monsterId, salePrice, dicUpgradeList) == true;
    }

    /// <summary>What a tapped unit is under; while there is time to build, what it can do.</summary>
    public static void OnClickSceneMonster(Monster mst)
    {
        if (mst.getStatusNames() is { Count: > 0 } && hud?.roundCountDown >= 1)
        {
            hud.ShowMenu(mst.monsterID, 0, null);
        }
        else
        {
            hud?.ShowMonsterCondition(mst.monsterID);
        }
    }

    public static void SetKingHp(KingPos kps, uint curValue, uint maxValue) => hud?.SetKingHp((int)kps, curValue, maxValue);

    public static void SetLabel(EM_BATTLEFIELD_LABEL_ID labelID, int num) => hud?.SetLabel(labelID, num);

    public static void OnSceneBuildMonsterResult(int btnID, Monster? mst) => hud?.OnDragCreateMonsterResult(btnID, mst);

    public static void SetKingSkillIco(string name) => hud?.SetKingSkillIco(name);

    public static void OnClickKingHpSuccess() => hud?.OnClickKingHpSuccess();

    public static void OnClickKingAtkSuccess() => hud?.OnClickKingAtkSuccess();

    public static void OnClickKingRecSuccess() => hud?.OnClickKingRecSuccess();

    public static Vector2 getBuildMonsterBtnScreenPt(int btnIdx, out SceneObject? ts)
    {
        ts = null;
        return hud?.GetMonsterBuildBtnScreenPos(btnIdx, out ts) ?? default;
    }

    public static int getBtnIdxFromName(string monsterName) => hud?.getBtnIdxFromName(monsterName) ?? 0;

    /// <summary>Code has moved the battle's camera.</summary>
    public static int NoticeSceneCamChanged()
    {
        CameraHelper.kVisibleDetector?.lookAgain();
        NoticeSceneCamZoomed();
        return ++sceneCamChangedTimes;
    }

    /// <summary>The camera flies higher or lower. It still looks at the same thing, so whoever leads it goes on.</summary>
    public static void NoticeSceneCamZoomed() => hud?.minimap.UpdateMapCamFream();

    /// <summary>The player has moved it, or stays where it is: nobody takes it back.</summary>
    public static void sceneCamChanged() => sceneCamChangedTimes++;

    public static void OnCreatMonsterError(string errMsg) => UI_ErrorNotice.OnNotice(Texts.Get(errMsg));
}
