namespace Ostrel.Game;

// Kings and armies behind the title. A picture of them stands in until they are there, and again while the title fades over the lobby.
public partial class UI_LoginController
{
    public SceneObject picture;

    /// <summary>He is gone before a scene could come.</summary>
    private bool entersAtOnce;

    private SceneObject? scene;

    private void showScene()
    {
        if (entersAtOnce)
        {
            return;
        }

        UI_PrefabMgr.getPrefabWithAsync(WND.LOGINBACKPREFAB, null, template =>
        {
            if (this.Alive() && UI_SaveUIRootGameObject.ins is { } root && UI_PrefabMgr.getCurState() == UISTATE.LOGIN)
            {
                root.Login3DGo = scene = template.Copy();
                picture.Active = false;
            }
        });
    }

    /// <summary>Two scenes would stand in each other.</summary>
    private void endScene()
    {
        scene?.ReleaseNow();
        scene = null;
    }
}
