namespace Ostrel.Game;

/// <summary>The gallery of all fighters, race by race, with what each can become.</summary>
public class MonserShowManager : Component
{
    private const float DistanceDragToTrigger = 50;

    /// <summary>Tweens of the page: how it comes when one leafs on or back, and how the tree grows with the page or from a chosen tier.</summary>
    private const int ToLeft = 6, ToRight = 7, WithPage = 4, FromTier = 5;

    /// <summary>By their numbers, from 1 on. Pictures, lands and texts are found by these names.</summary>
    private static readonly string[] races =
    [
        "Arctic", "Mech", "Paladin", "Element", "Elf", "Ghost", "Shadow", "DemiHuman", "Orcs", "Beast", "Goblin", "Nature", "Undead", "Marine",
    ];

    private static readonly string[] tiers = ["RaceOneLevel", "RaceTwoLevel", "RaceThreeLevel", "RaceFourLevel", "RaceFiveLevel", "RaceSixLevel"];

    public SceneObject FirstUIGO, SecondUIGo;
    public RecordList GridContainer;
    public TextureImage Bkg;
    public Label LabelSecondSelectedRace, LabelCurRaceUnlockCount, monsterLevel;

    /// <summary>One for each tier.</summary>
    public ItemMonsterController[] itemMonsterCtlLeft = [];

    /// <summary>The chosen fighter; what he becomes: left, middle, right; and what they become.</summary>
    public ItemMonsterController[] ItemMonsterCtlMiddles = [];

    /// <summary>Above two or three in a row.</summary>
    public SceneObject secondBar, thirdBar;
    public UI_FighterFacts UiControlerDetialInfo;

    /// <summary>All that is told of the chosen one. Without it the race's land is in view.</summary>
    public SceneObject details;

    /// <summary>The chosen one, large and alive.</summary>
    public LiveFighter figure;

    /// <summary>As the cards stand: those that everybody may build come first.</summary>
    private readonly List<int> raceList = [.. Enumerable.Range(1, races.Length)];
    private readonly HashSet<string> activated = [];
    private List<int> free = [];
    private int currRaceIdx;
    private Vector2 beginPos;

    private static UI_TolvManager hub => UI_TolvManager._instance;

    internal static string nameOf(int race) => races[race - 1];

    /// <summary>Towards the foot of its name.</summary>
    internal static Vector4 colourOf(string race) => Styles.Colour("race_" + race);

    /// <summary>Empty for a form that only an upgrade reaches.</summary>
    internal static string tierOf(MonsterBasic? kind) => kind?.level is >= 1 and var tier && tier <= tiers.Length ? Texts.Get(tiers[tier - 1]) : "";

    public void OpenRace(int race)
    {
        currRaceIdx = raceList.IndexOf(race);
        FirstUIGO.Active = false;
        SecondUIGo.Active = true;
        showRace();
        SecondUIGo.Need<EffectMonsterShowInAndOut>().ShowEffectIn();
    }

    /// <summary>To where fighters are won.</summary>
    public void GoBuildUp()
    {
        if (UI_MonsterCenter_Manager._instance is { } centre)
        {
            centre.Internal_OnTabClickStart(UI_MonsterCenter_Manager.DrawTab);
            centre.Internal_OnTabClickEnd(UI_MonsterCenter_Manager.DrawTab);
        }
    }

    public void SwitchDetails() => details.Active = !details.Active;

    public void OnReturnUpClicked()
    {
        SecondUIGo.Active = false;
        FirstUIGO.Active = true;
        showCards();
        FirstUIGO.Need<EffectMonsterShowInAndOut>().ShowEffectIn();
    }

    /// <param name="step">1 for the next race, -1 for the one before.</param>
    public void TurnRace(int step)
    {
        currRaceIdx = (currRaceIdx + step + races.Length) % races.Length;
        showRace();
        Tween.RestartAll(SecondUIGo, step > 0 ? ToLeft : ToRight);
    }

    public void OnSelfDragStart() => beginPos = Touches.Position;

    public void OnSelfDragEnd()
    {
        var way = Touches.Position.X - beginPos.X;
        if (MathF.Abs(way) > DistanceDragToTrigger)
        {
            TurnRace(way < 0 ? 1 : -1);
        }
    }

    /// <summary>Somebody on the left shows what he can become; whoever is in that tree only tells of himself.</summary>
    public void Choose(ItemMonsterController card) => choose(card, FromTier);

    protected override void OnCreated() => this.Ask(new GetActivatedFighters(Lobby.Me), GetActivatedMonstersResponse);

    protected override void OnStarted() => showCards();

    private void choose(ItemMonsterController card, int entrance)
    {
        if (card.monster is not { } kind)
        {
            return;
        }

        if (itemMonsterCtlLeft.Contains(card))
        {
            monsterLevel.Text = tierOf(kind);
            showTree(kind, entrance);
            mark(itemMonsterCtlLeft, card);
            card = ItemMonsterCtlMiddles[0];
        }

        mark(ItemMonsterCtlMiddles, card);
        details.Active = true;
        UiControlerDetialInfo.Show(kind);
        figure.Show(kind.name);

        static void mark(ItemMonsterController[] cards, ItemMonsterController chosen)
        {
            foreach (var other in cards)
            {
                other.resetSelectedEffect();
            }

            chosen.PlaySelectedEffect();
        }
    }

    private static MonsterBasic[] becomes(MonsterBasic? kind) =>
        [.. (kind?.upgradeMonsterNames ?? []).Select(UIAction.Instance.getMonsterBasic).OfType<MonsterBasic>()];

    private void GetActivatedMonstersResponse(GetActivatedFighters.Answer answer)
    {
        var race = raceList[currRaceIdx];
        activated.UnionWith(answer.fighters ?? []);
        free = [.. (answer.freeRaces ?? []).Select(static race => (int)race).Where(raceList.Contains)];
        raceList.RemoveAll(free.Contains);
        raceList.InsertRange(0, free);
        showCards();
        if (SecondUIGo.Active)
        {
            // He didn't wait for a late answer.
            currRaceIdx = raceList.IndexOf(race);
            showRace();
        }
    }

    private void showCards() => GridContainer.Fill(raceList, (ItemRaceCardController card, int race) =>
        card.ShowUI(race, raceList.IndexOf(race), free.Contains(race), hub.RewardMonsterList.Exists(won => won.monster.ethnicID == race)), static race => race);

    private void showRace()
    {
        var race = raceList[currRaceIdx];
        var kinds = ComputeContext.scriptDataManager.scriptData.playerMonsterBasics.Where(kind => kind.ethnicID == race).ToArray();
        LabelSecondSelectedRace.Text = Texts.Get(nameOf(race) + "Name");
        LabelSecondSelectedRace.LowerColour = colourOf(nameOf(race));
        LabelCurRaceUnlockCount.Text = string.Format(Texts.Get("gallery.unlocked"), kinds.Count(kind => kind.level > 0 && isOpen(kind)));
        Bkg.Texture = Texture.OfPhoto($"land_{nameOf(race)}");
        foreach (var (card, tier) in itemMonsterCtlLeft.Select(static (card, i) => (card, i + 1)))
        {
            card.ShowUI(Array.FindLast(kinds, kind => kind.level == tier));
            if (card.monster is { } shown)
            {
                card.ShowState(!isOpen(shown), hub.RewardMonsterList.Exists(won => won.monster.name == shown.name));
            }
        }

        // Now he has seen them.
        hub.RewardMonsterList.RemoveAll(won => won.monster.ethnicID == race);
        UI_MonsterCenter_Manager._instance?.MonsterShowRedDot();
        if (Array.Find(itemMonsterCtlLeft, static card => card.monster != null) is { } first)
        {
            choose(first, WithPage);
        }

        // Whom everybody may build has no lock. Of the races that are always free nobody can be won, so it would never open.
        bool isOpen(MonsterBasic kind) => free.Contains(race) || activated.Contains(kind.name);
    }

    private void showTree(MonsterBasic kind, int entrance)
    {
        var second = spread(becomes(kind));
        // Whoever becomes one of two stands above both; anybody else stands above his own next form.
        var only = becomes(second[1]);
        var third = second[0] == null && only.Length > 1 ? spread(only) : Array.ConvertAll(second, static next => becomes(next) is [var one] ? one : null);
        foreach (var (node, shown) in ItemMonsterCtlMiddles.Zip([kind, .. second, .. third]))
        {
            node.ShowUI(shown);
            Tween.RestartAll(node.SpriteMonsterName.Object, entrance);
        }

        secondBar.Active = second[0] != null;
        thirdBar.Active = second[0] == null && third[0] != null;
    }

    /// <summary>Left, middle and right.</summary>
    private static MonsterBasic?[] spread(MonsterBasic[] kinds) => kinds switch
    {
        [var one] => [null, one, null],
        [var one, var two] => [one, null, two],
        [var one, var two, var three] => [one, two, three],
        _ => [null, null, null],
    };
}
