namespace Ostrel.Game;

/// <summary>
/// A window with tabs. At its start it calls <see cref="InitTabs"/> and then <see cref="Out_OnTabClick"/> for the first tab; code
/// switches with <see cref="Internal_OnTabClickStart"/> and <see cref="Internal_OnTabClickEnd"/>.
/// </summary>
public class Tool_MainTab_Btn : UI_Window
{
    public UI_Tab_BtnItem[] tabItems = [];

    public int prevSelIdx { get; private set; }

    public void InitTabs(int prevSel)
    {
        prevSelIdx = prevSel;
        for (var i = 0; i < tabItems.Length; i++)
        {
            tabItems[i].eventIdx = i;
            tabItems[i].selected = i == prevSel;
            tabItems[i].host = this;
        }
    }

    public void Internal_OnTabClickStart(int idx)
    {
        if (idx == prevSelIdx)
        {
            return;
        }

        tabItems[prevSelIdx].selected = false;
        tabItems[idx].selected = true;
        Out_OnTabClickPrev(idx);
    }

    /// <summary>Also makes the current tab's content anew.</summary>
    public void Internal_OnTabClickEnd(int idx)
    {
        Out_OnTabClick(idx);
        prevSelIdx = idx;
    }

    /// <summary>Nobody leaves the page until <see cref="OpenCollider"/>.</summary>
    public void CloseCollider() => allowTabs(false);

    public void OpenCollider() => allowTabs(true);

    /// <summary>The old tab's content is to go.</summary>
    public virtual void Out_OnTabClickPrev(int idx)
    {
    }

    /// <summary>The tab's content is to be shown.</summary>
    public virtual void Out_OnTabClick(int idx)
    {
    }

    private void allowTabs(bool allowed)
    {
        foreach (var tab in tabItems)
        {
            tab.Need<TouchArea>().Enabled = allowed;
        }
    }
}
