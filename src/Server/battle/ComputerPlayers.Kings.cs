using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel.Server;

/// <summary>
/// How computer players stand by their king. The lumber that they keep back is for him, and nobody else buys his levels. They don't see the
/// fight, only what it does to him.
/// </summary>
internal sealed partial class ComputerPlayers
{
    /// <summary>More would keep the orders of people on the side waiting.</summary>
    private const int LevelsAtOnce = 8;

    private const int Percent = 100;

    /// <summary>Each king's health, as a share of the whole: when the step began, and a second ago. The level is that of the beginning.</summary>
    private readonly Dictionary<KingPos, (double AtFirst, double Before, int Level)> kings = [];

    public void upgradeKing(long playerID, int upgradeType) => Raise(players[playerID], (KingMananger.UPKingType)upgradeType);

    /// <summary>What a client asks for a king among computer players.</summary>
    public void UpgradeKing(KingPos side)
    {
        foreach (var player in Of(side))
        {
            RaiseByPlan(player);
        }
    }

    /// <summary>Asked for in each second of a fight.</summary>
    public void healKingIfNeed()
    {
        foreach (var side in kings.Keys.ToArray())
        {
            var (atFirst, before, level) = kings[side];
            var now = HealthOf(side);
            kings[side] = (atFirst, now, level);

            if (!table.KingOf(side).IsDead)
            {
                Save(side, now, atFirst - now, isHit: now < before);
            }
        }
    }

    private void LookAtKings()
    {
        foreach (var side in players.Values.Select(static player => player.Seat.Side).Distinct())
        {
            kings[side] = (HealthOf(side), HealthOf(side), table.KingOf(side).HealthLevel);
        }
    }

    /// <summary>
    /// Nothing is spent on a king whom nobody hits any more. Against a boss all lumber is for him: as creeps, what two fights have left over would
    /// decide the next round alone.
    /// </summary>
    private void Save(KingPos side, double left, double lost, bool isHit)
    {
        if (isHit && left * Percent < robotData.kingTreatPercent && Of(side).FirstOrDefault(static player => !player.Seat.HasTreatedKing) is { } healer)
        {
            table.Treat(healer.Seat);
        }

        var isInNeed = data.hasPK(table.Round) || (isHit && (left * Percent < robotData.kingHealthPercent || lost * Percent >= robotData.kingWoundPercent));
        if (!isInNeed || !KingRobotControl.mayRaise(table.Round, table.KingSkill(side, table.Round)))
        {
            return;
        }

        Computer[] payers = [.. Of(side)];
        for (var level = 0; level < LevelsAtOnce; level++)
        {
            RaiseByPlan(payers[level % payers.Length]);
        }
    }

    /// <summary>Some health first, then his attack, and then what is left.</summary>
    private void RaiseByPlan(Computer player)
    {
        var (king, limits) = (table.KingOf(player.Seat.Side), data.scriptData.kingUpgradeInfo);
        var isHealthFirst = king.HealthLevel < ServerHelper.HealthBeforeAttack || king.AttackLevel >= limits.maxUPAttackCount;
        Raise(player, isHealthFirst && MayGainHealth(player.Seat.Side) ? KingMananger.UPKingType.UpHP
            : king.AttackLevel < limits.maxUPAttackCount ? KingMananger.UPKingType.UpAttack
            : KingMananger.UPKingType.UpRecover);
    }

    /// <summary>In one fight he gains little, whoever asks for it, or nobody's creeps would matter to him.</summary>
    private bool MayGainHealth(KingPos side) =>
        table.KingOf(side).HealthLevel < Math.Min(data.scriptData.kingUpgradeInfo.maxUPHPCount, kings[side].Level + robotData.kingHealthLevelsInFight);

    private void Raise(Computer player, KingMananger.UPKingType type)
    {
        var (lumber, income) = table.PriceOf(type);
        if ((type != KingMananger.UPKingType.UpHP || MayGainHealth(player.Seat.Side)) && player.Purse.Lumber >= lumber && table.Upgrade(player.Seat, (byte)type, 0) != null)
        {
            player.Purse.Invest(lumber, income);
        }
    }

    private IEnumerable<Computer> Of(KingPos side) => players.Values.Where(player => player.Seat.Side == side);

    private double HealthOf(KingPos side) => (double)table.KingOf(side).HitPoints / table.KingOf(side).Most;
}
