namespace Ostrel.Game;

/// <summary>The footprint of a fighter on the blocks of a build area.</summary>
public partial class Chassis : Component
{
    public bool filterFirst { set => throw new NotImplementedException(); }
    public int movingID { set => throw new NotImplementedException(); }
    public int monsterID;

    /// <summary>Gives the monster's blocks back and takes those at its new place.</summary>
    public void modifyChunkDone(int monsterID, AstarDef.V2 posV2) => throw new NotImplementedException();
}
