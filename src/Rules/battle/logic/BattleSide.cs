namespace Ostrel;

/// <summary>What each side of a battle has for itself.</summary>
internal sealed class BattleSide
{
    /// <summary>The king's logic; none until he stands in his place.</summary>
    public KingControllerLogic? king;
    public Vector3 kingPlace;

    /// <summary>What the king is to do in frames to come, and the latest frame in which he has obeyed.</summary>
    public readonly List<KingOrder> orders = [];
    public int orderedRound, orderedFrame;

    /// <summary>A strike has landed on the king since this was last asked.</summary>
    public bool isKingStruck;

    public readonly KingWounds wounds = new();

    /// <summary>For a king whom the computer plays: the frame up to which he casts nothing, and the round for which this was begun.</summary>
    public int noSkillUntilFrame, skillRound;

    /// <summary>The heights of the small map on this side.</summary>
    public LaneSlopes? slopes;

    /// <summary>Where the side's fighters stand before their king; made when the first one comes.</summary>
    public FighterRally? rally;

    /// <summary>The places of the PK camp as cells from its middle, in the order in which they are taken, and the next one.</summary>
    public AstarDef.GridIndex[]? campPlaces;
    public int nextCampPlace;
}
