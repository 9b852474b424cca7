/*
 * Gives access to the kings' record of the current battle and names the events that concern a
 * king. Those on a single king are placed by round, step and side; saveSkillName takes the round
 * with lists instead.
 */
namespace Ostrel.Game;

/// <summary>The kings' part of the record.</summary>
public partial class KingRec
{
    /// <summary>
    /// Nothing is stored here: reading and assigning both go to Battle.Current, so the same
    /// expression gives another record once the current battle changes. Don't hold on to the result
    /// across battles.
    /// </summary>
    public static KingRec Instance { get => Battle.Current.kingRecord; set => Battle.Current.kingRecord = value; }

    public void saveSkillName(int round, LinkedList<string> strESkill, LinkedList<string> strWSkill, LinkedList<int> startRounds) => throw new NotImplementedException();
    public void saveHP(int round, byte step, KingBattle.KingPos kingPos, int kinghp, byte kingattacklv, byte kinghplv, byte kinghprecoverlv, int upLVAddHPRecover, int upLVAddAttack, int upLVAddHP) => throw new NotImplementedException();
    public void saveCtrl(int round, byte step, KingBattle.KingPos kingPos, long player) => throw new NotImplementedException();
    public void saveUp(int round, byte step, KingBattle.KingPos kingPos, long player, byte type, byte curLv) => throw new NotImplementedException();
    public void saveTreatment(int round, byte step, KingBattle.KingPos kingPos, long player) => throw new NotImplementedException();
    public void saveTarget(int round, byte step, KingBattle.KingPos kingPos, int targetId) => throw new NotImplementedException();
    public void saveSkill(int round, byte step, KingBattle.KingPos kingPos, string skillname, int dirX, int dirZ) => throw new NotImplementedException();
}
