namespace Ostrel.Game;

/// <summary>The footprint of a fighter on the blocks of a build area.</summary>
public partial class Chassis : Component
{
    public bool filterFirst { set => throw new NotImplementedException(); }
    public int movingID { set => throw new NotImplementedException(); }
    public int monsterID;
}
