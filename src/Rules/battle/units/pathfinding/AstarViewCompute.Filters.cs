/*
 * Decides which units a view search passes over: ignore returns true for a unit that must not be
 * found. DefaultViewFilter copies the searching unit's state in fill, which must run before the
 * search and again once that state changes. PlayerIDFilter needs only its seat set.
 */
using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

public partial class AstarViewCompute
{
    /// <summary>What a unit may see: enemies within its view, and friends under attack beside whom it fights.</summary>
    public class DefaultViewFilter : ViewSearchFilter
    {
        public bool iLeaked;
        public bool iLeakedSysAttackingKing;
        public int myMonsterID;
        public byte mySendToPlayerPos;
        public KingPos myKingPos;
        public int myAttackRange;
        public long viewRangeSqr;

        public void fill(AstarObjInView obj)
        {
            var monster = obj.m.monster;
            iLeaked = monster.leaked;
            // imFighting holds an opponent's id, as the comparison in ignore shows; 1 and 2 are
            // the ids that count here as attacking the king.
            iLeakedSysAttackingKing = iLeaked && monster.isSystemMonster && obj.imFighting is 1 or 2;
            myMonsterID = obj.id;
            mySendToPlayerPos = monster.sendToPlayerPos;
            myKingPos = obj.m.kingPos;
            myAttackRange = obj.m.attackRange;
            long viewRange = viewRangeOf(myAttackRange);
            viewRangeSqr = viewRange * viewRange;
        }

        /// <summary>
        /// Steps up with the attack range, bounds included except the last: 350 sees 18000 far, 599
        /// sees 20000, 600 sees 21000.
        /// </summary>
        private static int viewRangeOf(int attackRange) => attackRange switch
        {
            <= 100 => 17000,
            <= 350 => 18000,
            <= 500 => 19000,
            < 600 => 20000,
            _ => 21000,
        };

        public bool ignore(AstarObjInView objFound, long distSqrMagnitude)
        {
            var monster = objFound.m.monster;
            if (monster == null || monster.isDead || monster.destroyed || monster.leaked != iLeaked)
            {
                return true;
            }

            var friend = objFound.m.kingPos == myKingPos;
            // Before the king, only those in reach or those who attack it can draw a creep away.
            if (iLeakedSysAttackingKing && objFound.imFighting != myMonsterID)
            {
                // A unit that fights this one skips this test and is judged by the general rules
                // below.
                return friend || distSqrMagnitude > AstarDef.getStopDistanceSquare(myAttackRange, objFound.m.attackRadius, false);
            }

            if (!friend)
            {
                return distSqrMagnitude > viewRangeSqr;
            }

            // An attacked friend counts if one of the three conditions holds. Leaked states are
            // equal by now, so a leaked unit notices all attacked friends within the search.
            return !objFound.underAttack ||
                !(monster.sendToPlayerPos == mySendToPlayerPos || objFound.inXAlongPlane || monster.leaked);
        }
    }

    /// <summary>Units built by one seat.</summary>
    public class PlayerIDFilter : ViewSearchFilter
    {
        public byte builderPos;

        /// <summary>
        /// Distance plays no part here, and a record without a monster is not ignored.
        /// </summary>
        public bool ignore(AstarObjInView objFound, long distSqrMagnitude) =>
            objFound.m.monster != null && objFound.m.monster.builderPos != builderPos;
    }
}
