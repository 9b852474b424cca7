/*
 * Carries one tap up to the windows: its sender, its id and the loose values set on the button.
 * Each public constructor hands the values to the shared private one, which runs first, and then
 * stores its own kind of id.
 */
using EM_BATTLEFIELD_BTN_ID = Ostrel.Game.UIManager.EM_BATTLEFIELD_BTN_ID;
using EM_UI_BTN_ID = Ostrel.Game.UI_TolvManager.EM_UI_BTN_ID;

namespace Ostrel.Game;

/// <summary>A click, as a window hears of it.</summary>
public class UI_BtnEventInfo
{
    public Component senderObj;

    /// <summary>A button of the battle screen.</summary>
    public EM_BATTLEFIELD_BTN_ID btnID;

    /// <summary>Any other button.</summary>
    public EM_UI_BTN_ID btnTolvID;
    public bool boolValue;
    public string strValue;
    public int nValueA;
    public int nValueB;
    public float fValue;

    /// <summary>
    /// Leaves btnTolvID at its enum's zero value; the object holds no mark of which id was given,
    /// so the receiver must know which one to read.
    /// </summary>
    public UI_BtnEventInfo(Component sender, EM_BATTLEFIELD_BTN_ID id, bool boolValue, string strValue, int numValueA, int numValueB, float fVar)
        : this(sender, boolValue, strValue, numValueA, numValueB, fVar) => btnID = id;

    public UI_BtnEventInfo(Component sender, EM_UI_BTN_ID id, bool boolValue, string strValue, int numValueA, int numValueB, float fVar)
        : this(sender, boolValue, strValue, numValueA, numValueB, fVar) => btnTolvID = id;

    private UI_BtnEventInfo(Component sender, bool flag, string text, int first, int second, float share) =>
        (senderObj, boolValue, strValue, nValueA, nValueB, fValue) = (sender, flag, text, first, second, share);
}
