using DoHeroEquipmentType = Ostrel.Game.GoodsAction.DoHeroEquipmentType;

namespace Ostrel.Game;

// What the hero wears, and what the backpack has for him: each piece is shown with what it does before he puts it on.
public partial class UI_Control_HeroWear
{
    private const int SetSize = 6;

    private static readonly string[] levelKeys = ["", "levelBronze", "levelSilver", "levelGold", "levelDarkGold"];
    private static readonly string[] kindKeys = ["", "typeBlood", "typeBrutal", "typeFrost", "typeGhost", "typeSacred"];
    private static readonly string[] placeKeys = ["", "posHelmet", "posNecklace", "posWeapon", "posArmor", "posBelt", "posCaliga"];

    public EquipPosControll[] AllPosCtl = [];

    /// <summary>On the tab: some place could be filled.</summary>
    public SceneObject TabEquipRedDot;

    /// <summary>Turns to the page of what can be worn, which fades in for each place.</summary>
    public Toggle wearTab;
    public TweenAlpha wearPage;
    public UI_WornPiece now, then;
    public SceneObject takeOff;

    /// <summary>What belongs to the set of the piece that is looked at.</summary>
    public Label setText, setCount;
    public Label[] setPieces = [];

    /// <summary>Pieces of every set are listed.</summary>
    public Toggle allKinds;
    public RecordList list;
    public SceneObject NoWearEquip;
    public Button equip;

    /// <summary>The sign of a full set. Pressed, it tells what the set gives.</summary>
    public Image IconDressInfoGo;

    /// <summary>Where a piece has been put on, and around the hero; and what it is.</summary>
    public EffectLightCtl EffectEquipLight, EffectHeroLight;
    public EffectMessageCtl EffectMessageGo;

    private EquipPosControll currentCtl;
    private Goods? chosen;

    /// <summary>0 for all.</summary>
    private int kind;

    /// <summary>Shows all that fits there, whichever page and set he was looking at.</summary>
    public void ChoosePlace(EquipPosControll place)
    {
        (currentCtl, chosen) = (place, null);
        wearTab.On = allKinds.On = true;
        wearPage.Restart();
        refresh();
    }

    /// <param name="kind">Number of a set; 0 for all.</param>
    public void ShowKind(int kind)
    {
        (this.kind, chosen) = (kind, null);
        refresh();
    }

    public void PutOn()
    {
        if (chosen == null)
        {
            hub.ToastInfo(Texts.Get("heroWearSelectToast"));
            return;
        }

        var (piece, wearer) = (chosen.id, hero);
        this.Ask(new PutOnEquipment(Lobby.Me, piece, currentCtl.EquipHasSetId, hero.name), _ =>
        {
            HeroEquipmentResult(DoHeroEquipmentType.PutOn);

            // A late answer can find the player at another place or hero.
            if (hero == wearer && currentCtl.EquipHasSetId == piece)
            {
                showPutOn(currentCtl.CurrentEquipmentInfo!);
            }
        });
        chosen = null;
        equip.Usable = false;
    }

    public void TakeOff() => takeOffEquipment(currentCtl);

    public void takeOffEquipment(EquipPosControll place)
    {
        if (place.CurrentEquipmentInfo != null)
        {
            this.Ask(new TakeOffEquipment(Lobby.Me, place.EquipHasSetId, hero.name), _ => HeroEquipmentResult(DoHeroEquipmentType.TakeOff));
        }
    }

    public void OnDressEffectSkillLongPress()
    {
        // The sign of a set shows only while all of it is worn.
        var worn = Array.ConvertAll(AllPosCtl, static place => place.CurrentEquipmentInfo!);
        var (level, kind) = (worn.Min(static piece => piece.level), worn[0].type);
        UIManager.OnShowItemHint(titleOfSet(level, kind), Texts.Get(levelKeys[level] + kindKeys[kind]));
    }

    private void choose(Goods goods)
    {
        chosen = goods;
        refresh();
    }

    private static string nameOfSet(int level, int kind) => Texts.Get(levelKeys[level]) + Texts.Get(kindKeys[kind]);

    private static string titleOfSet(int level, int kind) => nameOfSet(level, kind) + Texts.Get("dressTitle");

    private void HeroEquipmentResult(DoHeroEquipmentType type)
    {
        refresh();
        var sounds = UISoundManager._instance;
        sounds?.PlaySoundEffect(type == DoHeroEquipmentType.PutOn ? sounds.HeroPutOnEquip : sounds.HeroPutOffEquip);
    }

    private void showPutOn(Equipment worn)
    {
        EffectEquipLight.Object.LocalPosition = currentCtl.Object.LocalPosition;
        EffectEquipLight.ShowUIEffect();
        EffectHeroLight.ShowUIEffect();
        (EffectMessageGo.StringContent, EffectMessageGo.StringPuls) = (Texts.Get(worn.name + "selfName"), Texts.Get(worn.name + "description"));
        EffectMessageGo.ShowUIEffect();
    }

    /// <summary>Shows what the account says now: whatever was asked for and whichever answer came.</summary>
    private void refresh()
    {
        var (pack, isBought) = (worn, worn != null);
        ContainerBuyRoot.Active = !isBought;
        introduction.Show(hero);
        var ids = pack == null ? new int[SetSize] : new[] { pack.helmet_, pack.ring_, pack.weapon_, pack.armor_, pack.belt_, pack.caliga_ };
        foreach (var place in AllPosCtl)
        {
            place.Show(GoodsAction.Instance.getEquipmentByID(ids[(int)place.place - 1]), isBought);
        }

        currentCtl ??= Array.Find(AllPosCtl, static place => place.redDot.Active) ?? AllPosCtl[0];
        foreach (var place in AllPosCtl)
        {
            place.chosen.Active = place == currentCtl;
        }

        TabEquipRedDot.Active = Array.Exists(AllPosCtl, static place => place.redDot.Active);
        var aura = PlayerManager.Instance.getHeroEquipmentAura(hero.name, out _);
        IconDressInfoGo.Object.Active = aura != null;
        IconDressInfoGo.Picture = aura ?? "";
        showPieces(isBought);
    }

    private void showPieces(bool isBought)
    {
        var pieces = GoodsAction.Instance.getEquipmentByPos(currentCtl.place).FindAll(piece => kind == 0 || piece.type == kind);
        chosen = pieces.Find(piece => piece.id == chosen?.id) ?? (pieces.Count == 1 && pieces[0].id != currentCtl.EquipHasSetId ? pieces[0] : null);
        list.Fill(pieces, (GoodsCell cell, Goods piece) => cell.Show(piece, piece == chosen, choose), static piece => piece.id);
        NoWearEquip.Active = pieces.Count == 0;
        equip.Usable = isBought && chosen != null;

        var before = currentCtl.CurrentEquipmentInfo;
        var after = chosen == null ? null : GoodsAction.Instance.getEquipmentByID(chosen.id);
        now.Show(before, Texts.Get("NoCurrWear"));
        then.Show(after, Texts.Get("hero.compare"));
        then.Object.Active = pieces.Count > 0;
        takeOff.Active = before != null;
        showSet(after ?? before);
    }

    /// <summary>How far the hero's things make up the set of this piece, once he wears it.</summary>
    private void showSet(Equipment? piece)
    {
        setText.Object.Parent!.Active = piece != null;
        if (piece == null)
        {
            return;
        }

        bool belongs(Equipment? other) => other != null && other.type == piece.type && other.level == piece.level;
        var before = AllPosCtl.Count(place => belongs(place.CurrentEquipmentInfo));
        var after = 0;
        foreach (var (line, place) in setPieces.Zip(AllPosCtl))
        {
            var isWorn = belongs(place == currentCtl ? piece : place.CurrentEquipmentInfo);
            after += isWorn ? 1 : 0;
            line.Text = string.Format(Texts.Get("hero.setpiece"), nameOfSet(piece.level, piece.type), Texts.Get(placeKeys[(int)place.place]));
            line.Colour = Styles.Colour(isWorn ? "money" : "pale");
        }

        setText.Text = string.Format(Texts.Get("hero.setline"), titleOfSet(piece.level, piece.type), Texts.Get(levelKeys[piece.level] + kindKeys[piece.type]));
        setText.Colour = Styles.Colour(after == SetSize ? "good" : "ink");
        setCount.Text = before == after ? $"{after}/{SetSize}" : $"{before} > {after}/{SetSize}";
        setCount.Colour = Styles.Colour(after > before ? "good" : "money");
    }
}
