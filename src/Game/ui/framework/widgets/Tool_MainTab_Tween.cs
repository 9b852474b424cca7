/*
 * Moves the selection along a row of tabs and reports each change in two steps. A tapped item
 * calls Internal_OnTabClickStart, which switches the items and calls Out_OnTabClickPrev at once;
 * when its scale tween ends, the item calls Internal_OnTabClickEnd, which calls Out_OnTabClick.
 * InitTabs must run first, as it numbers the items.
 */
namespace Ostrel.Game;

/// <summary>Tabs that move as a whole: tweens of group 3 select one, those of group 4 let it go.</summary>
public class Tool_MainTab_Tween : Component
{
    public UI_TabTweenItem[] tabItems = [];

    public int prevSelIdx { get; private set; }

    /// <summary>The tab whose content is shown.</summary>
    private int prevOutClickIdx;

    [NoCaller("for tabs that move when they are chosen")]
    public void InitTabs(int prevSel)
    {
        prevSelIdx = prevOutClickIdx = prevSel;
        for (var i = 0; i < tabItems.Length; i++)
        {
            tabItems[i].eventIdx = i;
            // Set before selected, whose setter reads it.
            tabItems[i].isFirst = true;
            tabItems[i].selected = i == prevSel;
        }
    }

    public void Internal_OnTabClickStart(int idx)
    {
        if (idx == prevSelIdx)
        {
            return;
        }

        foreach (var item in tabItems)
        {
            item.isFirst = false;
        }

        tabItems[prevSelIdx].selected = false;
        tabItems[idx].selected = true;
        prevSelIdx = idx;
        Out_OnTabClickPrev(idx);
    }

    public void Internal_OnTabClickEnd(int idx)
    {
        // After taps from 0 to 1 and quickly back to 0, this is still 0, so nothing is reported.
        if (idx != prevOutClickIdx)
        {
            Out_OnTabClick(idx);
            prevOutClickIdx = idx;
        }
    }

    public virtual void Out_OnTabClickPrev(int idx)
    {
    }

    public virtual void Out_OnTabClick(int idx)
    {
    }
}
