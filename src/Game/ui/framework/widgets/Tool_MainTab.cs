namespace Ostrel.Game;

/// <summary>Tabs whose captions move. A tab's content comes when its caption has arrived.</summary>
public class Tool_MainTab : Component
{
    public UI_TabItem[] tabItems = [];

    public int prevSelIdx { get; private set; }

    [NoCaller("for tabs without pages of their own")]
    public void InitTabs(int prevSel)
    {
        prevSelIdx = prevSel;
        for (var i = 0; i < tabItems.Length; i++)
        {
            tabItems[i].eventIdx = i;
            tabItems[i].selected = i == prevSel;
        }
    }

    public void Internal_OnTabClickStart(int idx)
    {
        if (idx == prevSelIdx)
        {
            return;
        }

        // A quick second choice finds the first one still on its way.
        for (var i = 0; i < tabItems.Length; i++)
        {
            if (tabItems[i].selected != (i == idx))
            {
                tabItems[i].selected = i == idx;
            }
        }

        Out_OnTabClickPrev(idx);
    }

    public void Internal_OnTabClickEnd(int idx)
    {
        Out_OnTabClick(idx);
        prevSelIdx = idx;
    }

    public virtual void Out_OnTabClickPrev(int idx)
    {
    }

    public virtual void Out_OnTabClick(int idx)
    {
    }
}
