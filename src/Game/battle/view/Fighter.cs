namespace Ostrel.Game;

/// <summary>The view of a fighter that a player built.</summary>
public partial class Fighter : Agent
{
    public Monster monster_data;
    public FighterLogic fighterLogic;
    public Chassis chassis;

    public Vector3 originalBuildPosition => throw new NotImplementedException();
    public void modifyChassis(AstarDef.V2 posV2) => throw new NotImplementedException();
    public void moveStep(AstarDef.V2 posV2, bool bSave) => throw new NotImplementedException();
}
