/*
 * Declares the operations on the kings' skill schedules, skill effects, upgrades and operation
 * sequence. Each body throws NotImplementedException, so a call leaves the schedules, playerOpSeq_
 * and the upgrade rounds as they were. Instance and clear run none of these bodies.
 */
using KingPos = Ostrel.Game.KingBattle.KingPos;

namespace Ostrel.Game;

public sealed partial class KingMananger
{
    /// <summary>
    /// The two name lists share a type, so swapping east and west still compiles. The overload
    /// below differs in its parameters and returns a string.
    /// </summary>
    public void addKingSkill(LinkedList<string> eSkillNames, LinkedList<string> wSkillNames, LinkedList<int> startRounds) => throw new NotImplementedException();
    public string addKingSkill(KingPos pos, int round) => throw new NotImplementedException();
    public string getSkillInfo(KingPos pos, int round) => throw new NotImplementedException();
    public void setSkillInfoForTest(KingPos pos, int round, string skillName) => throw new NotImplementedException();
    /// <summary>
    /// The compiler accepts status without an assignment because the body does not return normally;
    /// a caller that catches the exception cannot count on a value in it.
    /// </summary>
    public void getSkillStatus(KingPos kingPos, out KingSkillStatus status) => throw new NotImplementedException();
    public string getSkillName(KingPos kingPos, int round) => throw new NotImplementedException();
    public int getCDMS(string skillName) => throw new NotImplementedException();
    public void shockWave(KingPos kingPos, int xPoint, int zPoint, List<Monster> monsters) => throw new NotImplementedException();
    public void quakeGround(KingPos kingPos, bool reportToServer, List<Monster> monsters) => throw new NotImplementedException();
    public void startOrStopSacrifice(KingPos kingPos, StartOrStop sos) => throw new NotImplementedException();
    public bool getUPKingStatus(KingPos kingPos, UPKingType type) => throw new NotImplementedException();
    public bool checkLumber(KingPos kingPos, UPKingType type) => throw new NotImplementedException();
    /// <summary>
    /// upLVType is a byte, so a UPKingType needs a cast here: UpAttack becomes 3.
    /// </summary>
    public bool upKing(byte upLVType, King king, byte curLv, long playerOpSeq, Player player) => throw new NotImplementedException();
    public long getPlayerOPSeq() => throw new NotImplementedException();
    public void setPlayerOPSeq(long op, bool isSync) => throw new NotImplementedException();
}
