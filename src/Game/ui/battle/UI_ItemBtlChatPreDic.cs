namespace Ostrel.Game;

/// <summary>Words that one tap sends.</summary>
public class UI_ItemBtlChatPreDic : Component, ITouchListener
{
    public Label words;

    public void OnTap() => Object.GetInAncestors<UI_ControlerBtlChat>()?.OnPreDicItemClicked(words.Text);
}
