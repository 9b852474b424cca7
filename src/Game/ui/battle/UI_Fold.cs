namespace Ostrel.Game;

/// <summary>Two groups of buttons for one place: those to build with and those of the king. One of them is folded away.</summary>
public class UI_Fold : Component
{
    /// <summary>The first takes the next two in, and folds them with it.</summary>
    public SceneObject objGridRight, objGridLeftBottom, objBtnChooseHero, objKingBtnsRightBottom;

    private bool _foldNormalBtnList, _foldKingBtnList;

    public void ForceShowNormalBtns()
    {
        fold(objGridRight, ref _foldNormalBtnList, false);
        fold(objKingBtnsRightBottom, ref _foldKingBtnList, true);
    }

    public void ForceShowKingBtns()
    {
        fold(objGridRight, ref _foldNormalBtnList, true);
        fold(objKingBtnsRightBottom, ref _foldKingBtnList, false);
    }

    protected override void OnStarted()
    {
        objGridLeftBottom.Parent = objBtnChooseHero.Parent = objGridRight;
        ForceShowNormalBtns();
    }

    private static void fold(SceneObject group, ref bool isFolded, bool folds)
    {
        if (isFolded != folds)
        {
            isFolded = folds;
            group.Need<TweenScale>().Play(folds);
        }
    }
}
