namespace Ostrel.Game;

/// <summary>Where a box says how much money it is about.</summary>
public class MsgLabelDiamondOrJingpoCount : Component
{
    public Label LabelCount;
}
