namespace Ostrel;

/// <summary>Makes the effect of a piece from its set and its place on the body.</summary>
public static class EquipmentComputerFactory
{
    // By set, then by body position, in the order of their numbers.
    private static readonly Func<EquipmentComputer>[][] effects =
    [
        [() => new BloodHelmet(), () => new BloodNecklace(), () => new BloodWeapon(),
            () => new BloodArmor(), () => new BloodBelt(), () => new BloodCaliga()],
        [() => new BrutalHelmet(), () => new BrutalNecklace(), () => new BrutalWeapon(),
            () => new BrutalArmor(), () => new BrutalBelt(), () => new BrutalCaliga()],
        [() => new FrostHelmet(), () => new FrostNecklace(), () => new FrostWeapon(),
            () => new FrostArmor(), () => new FrostBelt(), () => new FrostCaliga()],
        [() => new GhostHelmet(), () => new GhostNecklace(), () => new GhostWeapon(),
            () => new GhostArmor(), () => new GhostBelt(), () => new GhostCaliga()],
        [() => new SacredHelmet(), () => new SacredNecklace(), () => new SacredWeapon(),
            () => new SacredArmor(), () => new SacredBelt(), () => new SacredCaliga()],
    ];

    /// <summary>None for a set or a position that doesn't exist.</summary>
    public static EquipmentComputer? createEquipmentComputer(int type, int pos) =>
        type >= 1 && type <= effects.Length && pos >= 1 && pos <= effects[type - 1].Length ? effects[type - 1][pos - 1]() : null;
}
