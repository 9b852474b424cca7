namespace Ostrel.Game;

/// <summary>Announces each round on a plate, and keeps for the table of players what its wave is.</summary>
public class UI_BtlRounds : UI_BtlPart
{
    /// <summary>The battle's ground is still covered when the first round begins.</summary>
    private const float FirstPlateDelay = 1.3f;

    private const float DuelResultDelay = 0.4f;
    private const string OwnFighterHint = "guideFirstLoginMonsterSlot_";

    /// <summary>From this level on the hint comes only once more.</summary>
    private const int HintedLevel = 6;

    /// <summary>The wave: its name, its army, and how it attacks and is armoured.</summary>
    public string waveName = "", waveArmy = "", waveKind = "";
    public bool isDuel;

    private LevelInfo level_;

    /// <summary>The first round's plate is followed by a hint at the own card.</summary>
    private bool hintsAtOwnFighter;

    /// <summary>From the beginning of a round until its plate has gone.</summary>
    public bool isAnnouncing { get; private set; }

    private static bool hasOwnFighters => PlayerManager.Instance is { collectedMonsters: { } collected, treeTryMonstersList: { } lent }
        && collected.Count + lent.Count > 0;

    /// <summary>Whoever has fighters of his own is told where they are.</summary>
    public void HintAtOwnFighter(Player player)
    {
        if (Preferences.GetNumber(OwnFighterHint + player.playerID) != 0 || !hasOwnFighters)
        {
            return;
        }

        hintsAtOwnFighter = true;
        if (player.level >= HintedLevel)
        {
            Preferences.SetNumber(OwnFighterHint + player.playerID, 1);
        }
    }

    /// <param name="announces">Otherwise the guide says what comes.</param>
    public void Begin(LevelInfo level, bool isDuel, bool announces)
    {
        var followsDuel = this.isDuel;
        (level_, this.isDuel) = (level, isDuel);
        if (announces)
        {
            StartRoutine(announce(level.level == 1 ? FirstPlateDelay : followsDuel ? DuelResultDelay : 0));
        }
    }

    /// <summary>One thing after another: how the duel ended, who comes now, and what the player could do.</summary>
    /// <param name="delay">Until the ground is seen, or the duel's end is told.</param>
    private IEnumerator announce(float delay)
    {
        isAnnouncing = true;
        if (delay > 0)
        {
            yield return Wait.Seconds(delay);
            yield return Wait.Until(static () => !UI_PrefabMgr.getWndVisable(WND.PK_VICTORY_EFFECT) && !UI_PrefabMgr.getWndVisable(WND.PK_DRAW_EFFECT)
                && !UI_PrefabMgr.getWndVisable(WND.PK_FAILURE_EFFECT));
        }

        showPlate();
        if (screen.players.isOpen)
        {
            // The table says the same, and lies below the plate.
            screen.players.Follow();
            UI_PrefabMgr.destroyWnd(WND.ROUND_ALERT);
        }

        yield return Wait.Until(static () => !UI_PrefabMgr.getWndVisable(WND.ROUND_ALERT));
        isAnnouncing = false;
        var own = screen.cards.own;
        if (hintsAtOwnFighter && screen.roundCountDown > 0 && own.strName.Length == 0 && !UI_WndWoodMonsterControler.showMode && !UI_PrefabMgr.getWndVisable(WND.WND_BTL_SEL_MONSTER))
        {
            own.SetGuideAni(Texts.Get("guide_txt_71"), false);
        }

        hintsAtOwnFighter = false;
    }

    private void showPlate()
    {
        UI_PrefabMgr.showWnd(WND.ROUND_ALERT, screen.Object);
        var plate = UI_PrefabMgr.getWndComponent<UI_Controler_RoundAlert>(WND.ROUND_ALERT);
        if (!UI_Controler_BattleField.isNormalMode)
        {
            plate.BeBrief();
        }

        if (isDuel)
        {
            plate.ShowDuel();
            (waveName, waveArmy, waveKind) = (Texts.Get("PKWarningTitle"), "", "");
            UIManager.ShowAlertMsg(Texts.Get("SystemMsgTitle") + Texts.Get("guide_txt_120"));
            return;
        }

        var name = Texts.Get(level_.monsterName);
        var kind = UIAction.Instance.getMonsterBasic(level_.monsterName);

        // Two against two the rules rate players by both their lanes, but each lane gets half a wave.
        waveArmy = UIManager.amount((int)level_.troops / (ComputeContext.battleManager.table is { is2V2: true } ? 2 : 1));
        waveKind = kind == null ? "" : string.Format(Texts.Get(kind.landOrAir == MonsterBasic.AIR ? "battle.flyertypes" : "battle.wavetypes"), Texts.Get("AttackType" + kind.attackType), Texts.Get("ArmorType" + kind.armorType));
        waveName = string.Format(Texts.Get("lblWave_Info"), (int)level_.level) + name;
        plate.ShowWave(string.Format(Texts.Get("EnemyWarningTitle"), (int)level_.level), level_.monsterName, name, waveArmy, waveKind);
    }
}
