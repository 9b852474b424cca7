/*
 * Compares the numbers in the texts of the heroes' hall with those measured in a simulated battle.
 * Each theory takes a set and a function that reads the changed values, and for single pieces a
 * position as well. The test shows the equipment in its window, takes the text, runs Fight with
 * the equipment and without it, and gives text and measured change to check. The numbers are
 * compared in the order in which the text names them and without signs, so the functions turn a
 * loss into a positive number.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Ostrel.Game.Tests;

/// <summary>The heroes' hall promises numbers; a battle with the shipped game data must compute the same.</summary>
public sealed partial class WornNumbersTests : LobbyScreenTest
{
    private const string Hero = "h_shengqishi";
    private const int Silver = 2, Gold = 3;

    /// <summary>A set, a position, and what the piece changes in a fight, in the order in which its text names it.</summary>
    public static TheoryData<int, int, Func<Fight, Fight, int[]>> pieces => new()
    {
        { 1, 1, (with, without) => [more(with.life, without.life)] },
        { 1, 2, (with, without) => [more(with.given, without.given)] },
        { 2, 3, (with, _) => [-with.enemy.armorPoint] },
        { 2, 4, (with, without) => [with.wearer.armorPoint - without.wearer.armorPoint] },
        { 3, 1, (with, without) => [without.enemy.hpChangeRate - with.enemy.hpChangeRate] },
        { 3, 2, (with, without) => [-more(with.taken, without.taken)] },
        { 3, 3, (with, without) => [more(with.enemy.attackRate, without.enemy.attackRate), -more(with.enemy.moveSpeed, without.enemy.moveSpeed)] },
        { 3, 4, (with, without) => [more(with.enemy.attackRate, without.enemy.attackRate)] },
        { 4, 1, (with, without) => [with.wearer.hpChangeRate - without.wearer.hpChangeRate] },
        { 4, 2, (with, without) => [with.wearer.attackRatePercent - without.wearer.attackRatePercent] },
        { 4, 4, (with, without) => [-more(with.taken, without.taken)] },
        { 4, 6, (with, without) => [with.wearer.speedPercent - without.wearer.speedPercent] },
        { 5, 3, (with, without) => [more(with.life, without.life), with.wearer.hpChangeRate - without.wearer.hpChangeRate] },
        { 5, 5, (with, without) => [-more(with.taken, without.taken)] },
    };

    [Theory]
    [MemberData(nameof(pieces))]
    public void A_worn_piece_and_the_better_one_beside_it_do_what_they_say(int set, int position, Func<Fight, Fight, int[]> measure)
    {
        // Silver is worn and gold lies in the backpack, so the window shows both: Now tells of the
        // worn piece, Then of the better one.
        var (worn, better) = (idOf(position, set, Silver), idOf(position, set, Gold));
        enter(wear(worn), better);
        window.GetAllInTree<EquipPosControll>().First(place => (int)place.place == position).OnTapped();
        string[] said = [text("Sheet/Wear/Now/Effect"), text("Sheet/Wear/Then/Effect")];

        // The fight without equipment is the baseline for both pieces, so it lives to the end of
        // the test, while the others end with their pass of the loop.
        using var bare = new Fight(null);
        foreach (var (words, id) in said.Zip([worn, better]))
        {
            using var fight = new Fight(wear(id));
            check(words, measure(fight, bare));
        }
    }

    /// <summary>
    /// What weakens an enemy is negated: an attackPercent that goes from 0 to -10 counts as 10,
    /// like the unsigned number in the text.
    /// </summary>
    public static TheoryData<int, bool, Func<Monster, int[]>> sets => new()
    {
        { 1, false, unit => [unit.hpChangeRate, unit.attackRatePercent] },
        { 2, true, unit => [-unit.attackPercent, -unit.armorPoint] },
        { 3, true, unit => [-unit.attackPercent, -unit.speedPercent] },
        { 4, false, unit => [unit.dodgePercent, unit.moveSpeed] },
        { 5, false, unit => [unit.attackPercent, unit.armorPoint] },
    };

    [Theory]
    [MemberData(nameof(sets))]
    public void A_full_set_gives_those_nearby_what_its_sign_says_of_the_weakest_piece(int set, bool toEnemies, Func<Monster, int[]> measure)
    {
        // Five pieces are gold and the one at position 4 is silver, so the hint has to speak of
        // the silver set.
        var worn = wear([.. Enumerable.Range(1, 6).Select(position => idOf(position, set, position == 4 ? Silver : Gold))]);
        enter(worn);
        window.Need<UI_Control_HeroWear>().OnDressEffectSkillLongPress();
        var hint = UI_PrefabMgr.getWndComponent<UI_BackPackItemHint>(WND.BACK_PACK_ITEM_HINT);
        Assert.StartsWith("Silver", hint.title.Text);

        // Measured in a new fight each time, so that subtracting the one without equipment takes
        // away what the unit has by itself.
        int[] near(HeroEquipmentPack? pack)
        {
            using var fight = new Fight(pack);
            return measure(fight.beside(toEnemies));
        }

        check(hint.content.Text, [.. near(worn).Zip(near(null), static (with, without) => with - without)]);
    }

    private static SceneObject window => UI_PrefabMgr.getWnd(WND.HEROWEAR);

    private static string text(string path) => window.Part<Label>(path).Text;

    /// <summary>How long something lasts may follow.</summary>
    private static void check(string said, int[] computed) =>
        Assert.Equal(Number().Matches(said).Select(match => int.Parse(match.Value, CultureInfo.InvariantCulture)).Take(computed.Length), computed);

    /// <summary>
    /// The change in whole percent: 11,500 against 10,000 gives 115 - 100 = 15, and 8,500 gives
    /// -15. The value without the piece must not be 0, as it is the divisor.
    /// </summary>
    private static int more(double with, double without) => (int)Math.Round(100 * with / without) - 100;

    /// <summary>
    /// The set must stay below 256 and the level below 65,536, or they would run into the bits
    /// above them.
    /// </summary>
    private static int idOf(int position, int set, int level) => position << 24 | set << 16 | level;

    private static HeroEquipmentPack wear(params int[] ids)
    {
        // Shifting by 24 leaves the position. Array.Find gives 0 when no piece has it, and that is
        // what an empty place gets; of two pieces for one place the first counts.
        int at(int position) => Array.Find(ids, id => id >> 24 == position);
        return new() { heroname_ = Hero, helmet_ = at(1), ring_ = at(2), weapon_ = at(3), armor_ = at(4), belt_ = at(5), caliga_ = at(6) };
    }

    private void enter(HeroEquipmentPack worn, params int[] backpack)
    {
        // The worn pieces and the chosen hero are set before the window opens; the backpack is
        // filled afterwards, with one of each.
        answers.heroEquipmentList(new([worn]));
        Preferences.SetText(PlayerManager.myPlayer.playerID + HeroLobbyController.ChosenHero, Hero);
        open(UISTATE.HERO_WEAR);
        give([.. backpack.Select(id => (Goods.GoodsType.Equipment, id, 1))]);
    }

    /// <summary>
    /// Finds runs of digits, so a minus sign is lost and 1.5 would be read as 1 and 5.
    /// </summary>
    [GeneratedRegex(@"\d+")]
    private static partial Regex Number();

    /// <summary>The hero and an enemy have struck each other once, hard enough for whole percents to be seen.</summary>
    public sealed class Fight : IDisposable
    {
        /// <summary>
        /// With a blow of 10,000 one percent is 100 points, and a life of 100 such blows keeps both
        /// standing.
        /// </summary>
        private const int Blow = 10_000, Life = 1_000_000;

        private readonly SkillField field = new(shipped: ScriptDataManagerTests.load());

        public Fight(HeroEquipmentPack? worn)
        {
            wearer = (Hero)field.battle.put(field.battle.data.needMonsterBasic(Hero));
            wearer.upgrade(1, worn, wearer.logicPosV2, false);
            // Read before Life is written over it, since pieces that raise the hit points are
            // measured by this value.
            life = wearer.hp;
            SkillField.stand(wearer, 0);
            AstarPathBehaviour.searchCompute_.addMonster(new AstarMonsterInGrid(null, wearer), "test");
            // Equal least and greatest attack leave no range between them, so the strength of a
            // blow doesn't vary from fight to fight.
            wearer.minAttack = wearer.maxAttack = Blow;
            wearer.hp = wearer.residualHP_ = Life;
            enemy = field.put(SkillField.East, 1, static kind => kind.hp = kind.minAttack = kind.maxAttack = Blow);
            enemy.hp = enemy.residualHP_ = Life;

            wearer.fight(enemy);
            enemy.fight(wearer);
            // The blows need some frames to land; what each side lost is read after that.
            field.frames(40);
            (given, taken) = (Life - enemy.residualHP, Life - wearer.residualHP);
        }

        public Hero wearer { get; }

        public Monster enemy { get; }

        /// <summary>The wearer's own hit points, and what each blow cost.</summary>
        public int life { get; }

        public int given { get; }

        public int taken { get; }

        /// <summary>Somebody who has stood near the wearer for a moment.</summary>
        public Monster beside(bool isEnemy)
        {
            // A foe stands in the East like the first enemy, a friend in the West. The frames
            // afterwards give the set's effect time to reach the unit.
            var unit = field.put(isEnemy ? SkillField.East : SkillField.West, 2);
            field.frames(40);
            return unit;
        }

        public void Dispose() => field.Dispose();
    }
}
