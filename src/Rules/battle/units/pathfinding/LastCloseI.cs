namespace Ostrel;

/// <summary>The ring cell that lay closest to the target's direction at the last step, kept for a few steps.</summary>
public class LastCloseI
{
    public int lastI = -1;
    public bool targetToCenterXZero;
    public bool targetToCenterZZero;
    public int sameICount;
    public V2 targetCenter;

    public void clear()
    {
        lastI = -1;
        targetToCenterXZero = false;
        targetToCenterZZero = false;
        sameICount = 0;
        targetCenter.reset();
    }
}
