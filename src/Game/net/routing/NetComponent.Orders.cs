/*
 * Turns each order the local player gives in a battle into one command and passes it to
 * CommandSender.toTable, without waiting for a reply or touching the table itself. The reply to a
 * sale brings back its attachment, from which handleDestroyMonsterForMe applies the sale; replies
 * to the other orders here only end the repetition of their command.
 */
namespace Ostrel.Game;

/// <summary>What my player built, and what it left him with.</summary>
public partial class NetComponent
{
    public void monsterCreated(long playerID, PlayerMonsterPack monster, RoundInfoPack round, int gold, int food, int troops) =>
        CommandSender.toTable(new BuildFighter(monster, round, gold, food, troops));

    public void monsterUpgraded(long playerID, int fromMonsterID, PlayerMonsterPack toMonster, RoundInfoPack round, int gold, int food, int troops) =>
        CommandSender.toTable(new UpgradeFighter(fromMonsterID, toMonster, round, gold, food, troops));

    public void woodMonsterCreated(long playerID, WoodMonsterPack monster, RoundInfoPack round, int lumber, int totalIncome) =>
        CommandSender.toTable(new SendWoodMonster(monster, round, lumber, totalIncome, usedLumber()));

    /// <summary>The answer brings the attachment back: it tells which sale the server has accepted.</summary>
    public void monsterDestroyed(long playerID, int monsterID, RoundInfoPack round, int gold, int food, int troops)
    {
        // The monster ID goes in first and the round second, because handleDestroyMonsterForMe
        // reads them back in that order; both sides have to change together.
        var sale = new NetBuf();
        NetPackUtil.putInt(sale, monsterID);
        NetPackUtil.packObj(round, sale);
        CommandSender.toTable(new SellFighter(monsterID, round, gold, food, troops), attachment: sale.copy(), overwrite: isSameSale);
    }

    public void spriteCreated(long playerID, int totalSpriteCount, int gold, int food) =>
        CommandSender.toTable(new RecruitWoodCutter(totalSpriteCount, gold, food));

    public void foodAdded(long playerID, int maxFoodCount, int gold, int lumber) => CommandSender.toTable(new AddFood(maxFoodCount, gold, lumber));

    public void techUpgraded(long playerID, int currentLevel, int gold, int lumber) => CommandSender.toTable(new UpgradeTech(currentLevel, gold, lumber));

    public void movePlayerMonster(long playerID, int monsterID, PlayerMonsterPack monster, RoundInfoPack round, int gold, int food, int troops) =>
        CommandSender.toTable(new MoveFighter(monsterID, monster, round, gold, food, troops), playerID: playerID);

    /// <summary>
    /// The general rule is asked first, and the monster IDs are read only if it agrees. A sale of
    /// monster 7 matches a queued sale of 7 but not one of 8, so two different sales don't count as
    /// the same.
    /// </summary>
    private static bool isSameSale(SendCmdAndData sale, SendCmdAndData queued) =>
        SendCmdAndData.overwriteIfCommandExists(sale, queued) && SellFighter.read(sale.kvMap).monsterID == SellFighter.read(queued.kvMap).monsterID;
}
