using EquipmentLevel = Ostrel.Equipment.EquipmentLevel;
using EquipmentPosition = Ostrel.Equipment.EquipmentPosition;
using EquipmentType = Ostrel.Equipment.EquipmentType;

namespace Ostrel.Game;

/// <summary>Chooses which equipment a list shows: by its set, its place and its level.</summary>
public class SelectEquipByCondition : Component
{
    private static readonly EquipmentPosition[] positions =
    [
        EquipmentPosition.Helmet, EquipmentPosition.Necklace, EquipmentPosition.Weapon, EquipmentPosition.Caliga, EquipmentPosition.Armor, EquipmentPosition.Belt,
    ];

    /// <summary>In the order of the sets and levels; places as they stand above.</summary>
    public Toggle[] equipTypes = [], equipPositons = [], equipLevels = [];

    public Handlers Chosen = new();

    /// <summary>Unknown for any.</summary>
    public EquipmentType equipmentType { get; private set; }
    public EquipmentPosition equipmentPosition { get; private set; }
    public EquipmentLevel equipLevel { get; private set; }

    /// <summary>A row in which nothing is on leaves its part of the choice as it was.</summary>
    public void OKClick()
    {
        equipmentType = chosenOf(equipTypes, equipmentType, static place => (EquipmentType)(place + 1));
        equipmentPosition = chosenOf(equipPositons, equipmentPosition, static place => positions[place]);
        equipLevel = chosenOf(equipLevels, equipLevel, static place => (EquipmentLevel)(place + 1));
        Chosen.Run(Object);
    }

    public void ShowAll()
    {
        foreach (var toggle in (Toggle[])[.. equipTypes, .. equipPositons, .. equipLevels])
        {
            toggle.SetQuietly(false);
        }

        (equipmentType, equipmentPosition, equipLevel) = (EquipmentType.Unknown, EquipmentPosition.Unknown, EquipmentLevel.Unknown);
        Chosen.Run(Object);
    }

    public bool Matches(Goods piece) =>
        (equipmentType == EquipmentType.Unknown || piece.type == (byte)equipmentType)
        && (equipmentPosition == EquipmentPosition.Unknown || piece.position == (byte)equipmentPosition)
        && (equipLevel == EquipmentLevel.Unknown || piece.level == (byte)equipLevel);

    private static T chosenOf<T>(Toggle[] toggles, T before, Func<int, T> valueOf) =>
        Array.FindLastIndex(toggles, static toggle => toggle.On) is >= 0 and var place ? valueOf(place) : before;
}
