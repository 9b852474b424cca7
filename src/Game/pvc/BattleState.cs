using System.Runtime.CompilerServices;

namespace Ostrel.Game;

/// <summary>What a battle is at one moment, as numbers: equal numbers, equal battles.</summary>
public static class BattleState
{
    public interface Reader
    {
        /// <summary>Seats come first, under the negative of their position, then units under their id.</summary>
        void read(int owner, ReadOnlySpan<int> values);
    }

    public static readonly string[] SeatFields = ["gold", "lumber", "food", "food limit", "troops", "technology", "income", "lumberjacks"];
    public static readonly string[] UnitFields = ["kind", "x", "z", "hit points", "mana", "effects"];

    public static void visit<T>(Table table, ref T reader) where T : struct, Reader
    {
        foreach (var player in table.players)
        {
            if (player != null)
            {
                reader.read(-player.position,
                    [player.golds, player.lumbers, player.foods, player.maxFoods, player.troops, player.techs, player.incomes, player.sprits.Count]);
            }
        }

        foreach (var monster in table.monsters)
        {
            var effects = 0;
            for (var info = monster.skillInfos; info != null; info = info.next)
            {
                effects = mix(effects, info.skill.skillID);
            }

            var place = monster.logicPosV2;
            reader.read(monster.monsterID, [numberOf(monster.basicName), place.x, place.z, monster.residualHP, monster.residualMP_, effects]);
        }
    }

    /// <param name="onlyUnits">
    /// In a network battle lumberjacks work in each client's own time, purses are settled when a fight begins, and who comes late to
    /// it finds the kings as they are by then; the units are equal everywhere.
    /// </param>
    public static ulong hash(Table table, bool onlyUnits = false)
    {
        var hasher = new Hasher { value = 14695981039346656037, onlyUnits = onlyUnits };
        visit(table, ref hasher);
        return hasher.value;
    }

    private static int mix(int hash, int value) => hash * 31 + value;

    /// <summary>The same in every process, unlike a text's own hash code.</summary>
    private static int numberOf(string name)
    {
        var hash = 0;
        foreach (var letter in name)
        {
            hash = mix(hash, letter);
        }

        return hash;
    }

    private struct Hasher : Reader
    {
        public ulong value;
        public bool onlyUnits;

        public void read(int owner, ReadOnlySpan<int> values)
        {
            if (onlyUnits && owner <= (int)KingBattle.KingPos.West)
            {
                return;
            }

            add(owner);
            foreach (var number in values)
            {
                add(number);
            }
        }

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private void add(int number) => value = (value ^ (uint)number) * 1099511628211;
    }
}
