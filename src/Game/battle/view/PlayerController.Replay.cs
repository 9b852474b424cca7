namespace Ostrel.Game;

// A record shows what its player did: which card he took, where he built, and what he opened.
public sealed partial class PlayerController
{
    /// <summary>A card from which a fighter is dragged.</summary>
    private const float ButtonScale = 0.9f;

    /// <summary>How many upgrades and sales the record has shown. The last one closes the menu.</summary>
    private int replayDelTimes_;

    /// <summary>So long a record stays with a king whom nobody attacks while there is a fight.</summary>
    private const float SecondsAtKing = 1;

    /// <summary>The battle's own time: a record may be halted meanwhile, or run faster.</summary>
    private static float secondsPassed => UI_PrefabMgr.isBattle()?.battleSeconds ?? Frame.Delta;

    private static float secondsOf(int logicFrames) => logicFrames / (float)FrameManager.kFixedFrameCount;

    private static Wait passing(float seconds) => Wait.Until(() => (seconds -= secondsPassed) <= 0);

    private static void makeVisible(Vector3 place)
    {
        if (CameraHelper.kVisibleDetector.Alive() && !CameraHelper.kVisibleDetector.isInVision(place, true))
        {
            CameraHelper.mainCameraLookAt(place);
        }
    }

    /// <summary>Whoever has gone to see the rival's king fall stays there, whatever happens to his own.</summary>
    private static bool watchesRival => !ComputeContext.battleManager._replay
        && KingBattle.Instance.getKingMonster(KingBattle.opposite(KingBattle.Instance.myKingPos)) is { } rival && CameraHelper.isInVision(rival.transformPosition, true);

    private void replayKingView()
    {
        if (!leadsCamera || watchesRival)
        {
            return;
        }

        UIManager.SetUIModeGoKing();
        if (KingBattle.Instance.getKingMonster(KingBattle.Instance.myKingPos) is { } king)
        {
            makeVisible(AstarDef.v2ToV3(king.uiPosV2, 0));
        }

        if (ComputeContext.battleManager._replay)
        {
            StartRoutine(comeHomeFromKing());
        }
    }

    /// <summary>A record tells that its player went to his king, but not when he came home. The fight in his lane would go on unseen.</summary>
    private IEnumerator comeHomeFromKing()
    {
        var moves = UIManager.sceneCamChangedTimes;
        yield return Wait.Seconds(SecondsAtKing);
        yield return Wait.Until(() => moves != UIManager.sceneCamChangedTimes || (seat.table.isFighting()
            && KingBattle.Instance.getGoingToKingCountByKingPos((int)KingBattle.Instance.myKingPos) == 0 && Agent.shown.Exists(isInLane)));
        if (moves == UIManager.sceneCamChangedTimes)
        {
            UIManager.SetUIModeGoHome();
            resetCameraLookAt();
        }

        bool isInLane(Agent view) => view.getMonsterData() is { isCountMonster: true, isDead: false, leaked: false } fighter && isMyMonster(fighter);
    }

    private static void replayWoodWindow(bool visible)
    {
        if (UI_PrefabMgr.isBattle() is not { } screen)
        {
            return;
        }

        if (!UI_PrefabMgr.getWndVisable(WND.CHOOSE_WOOD_MONSTER))
        {
            UI_PrefabMgr.showWnd(WND.CHOOSE_WOOD_MONSTER);
            UI_PrefabMgr.getWndComponent<UI_WndWoodMonsterControler>(WND.CHOOSE_WOOD_MONSTER).init(screen);
        }

        UI_PrefabMgr.getWndComponent<UI_WndWoodMonsterControler>(WND.CHOOSE_WOOD_MONSTER).SetVisableForReplay(visible);
    }

    private void replayWoodMonster(string name)
    {
        UIManager.SetUIModeGoHome();
        if (UI_WndWoodMonsterControler.showMode)
        {
            UI_PrefabMgr.getWnd(WND.CHOOSE_WOOD_MONSTER).GetAllInTree<UI_ItemCreateMonsterHandler>(true).Find(item => item.strIcoName == name)?.replayPress();
        }
    }

    private void replayMove(Monster monster, V2 place)
    {
        if (seat.table.getPlayerByPos(monster.builderPos) is { } builder)
        {
            FighterMoverManager.moveMonsterReplay(builder.playerID, monster, place);
        }
    }

    private void replayCreate(string name, Vector3 place, int frames, bool isHero, int windowFrames)
    {
        UIManager.SetUIModeGoHome();
        makeVisible(place);
        if (isHero)
        {
            StartRoutine(replayHeroBuild(name, place, frames, windowFrames));
        }
        else
        {
            replayBuild(name, place, frames, false);
        }
    }

    private void replayMenu(Monster monster, int waitFrames, bool upgrade)
    {
        UIManager.SetUIModeGoHome();
        selectCallback(monster, true, out var isMenuOpen, true, null, 0);
        var place = AstarDef.v2ToV3(monster.uiPosV2, 0);
        makeVisible(place);
        if (isMenuOpen)
        {
            StartRoutine(replayUpgradeOrDel(waitFrames, ++replayDelTimes_, place, upgrade));
        }
        else
        {
            showChange(place, upgrade);
        }
    }

    private static void showChange(Vector3 place, bool upgrade)
    {
        if (upgrade)
        {
            PlayersHelper.showUpgradeEffectAt(place);
        }
        else
        {
            PlayersHelper.showSaleEffectAt(place);
        }
    }

    private IEnumerator replayUpgradeOrDel(int waitFrames, int times, Vector3 place, bool upgrade)
    {
        yield return passing(secondsOf(waitFrames));
        if (times == replayDelTimes_)
        {
            UI_PrefabMgr.isBattle()?.OnMenuCloseClicked(true);
            clearSelection();
        }

        showChange(place, upgrade);
    }

    /// <summary>A quarter of the time the window opens, half of it the hero is chosen, a quarter it closes.</summary>
    private IEnumerator replayHeroBuild(string name, Vector3 to, int frames, int windowFrames)
    {
        var screen = UI_PrefabMgr.isBattle();
        screen?.LoadChooseHeroWnd();
        if (screen?.chooseHeroCtl is { } window && window.Alive())
        {
            var quarter = secondsOf(windowFrames) / 4;
            window.Show();
            yield return passing(quarter);
            if (Array.Find(window.itemList, item => item.strName == name) is { } hero)
            {
                window.OnItemClicked(hero);
            }

            yield return passing(quarter * 2);
            window.OnCloseBtnClicked();
            yield return passing(quarter);
        }

        replayBuild(name, to, frames, true);
    }

    private void replayBuild(string name, Vector3 to, int frames, bool isHero)
    {
        var button = isHero ? 0 : UIManager.getBtnIdxFromName(name);
        if (!isHero && button < 1)
        {
            if (ComputeContext.scriptDataManager.getMonsterBasic(name) is not { } kind)
            {
                Logger.Assert(false, "mb == null, monsterName:" + name);
                return;
            }

            button = kind.level;
        }

        var pixel = UIManager.getBuildMonsterBtnScreenPt(button, out var card);
        var from = VisibleDetector.getGroundPosition(pixel);
        if (ModelPrefabs.spawn(name, from) is not { } figure)
        {
            Logger.Log($"failed to create character! name={name} playerID={ID}");
            return;
        }

        if (card.Alive())
        {
            card.LocalScale = new Vector3(ButtonScale);
        }

        // What stands at the top of the tree would outlive a battle that is left meanwhile.
        figure.Parent = defenser_root_;
        figure.LocalScale *= AgentMoveController.kMoveSacle;
        Chassis.createInstance(figure, barracks).show();
        StartRoutine(replayBuild_i(from, to, figure, card, frames, isHero, button));
    }

    /// <summary>The fighter glides from its card to its place and stays there as long again, until the real one stands there.</summary>
    private IEnumerator replayBuild_i(Vector3 from, Vector3 to, SceneObject figure, SceneObject? card, int frames, bool isHero, int button)
    {
        var seconds = secondsOf(frames);
        for (float passed = 0; passed < seconds; passed += secondsPassed)
        {
            figure.Position = Vector3.Lerp(from, to, Math.Min(1, 2 * passed / seconds));
            yield return null;
        }

        PlayersHelper.showBuildEffectAt(to, !isHero);
        figure.releaseImmediate();
        if (card.Alive())
        {
            card.LocalScale = Vector3.One;
        }

        UIManager.OnSceneBuildMonsterResult(button, null);
    }
}
