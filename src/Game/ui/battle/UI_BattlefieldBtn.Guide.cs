using System.Diagnostics.CodeAnalysis;

namespace Ostrel.Game;

// Signs beside a button: what to do next, and how a card is dragged.
public partial class UI_BattlefieldBtn
{
    private const float GuideSeconds = 6;

    /// <summary>The bubble with the last text.</summary>
    private static SceneObject? speaking;

    private SceneObject? goTmp, goDragerEffect;

    /// <summary>Grows with each guide, so that an older one's end leaves a newer one alone.</summary>
    private int guideInitID_;

    private bool isPointedAt => goTmp.Alive() && goTmp.ActiveInTree;

    public void SetGuideAni(string txt, bool autoClose)
    {
        if (showGuide(txt) && autoClose)
        {
            closeGuideLater();
        }
    }

    /// <summary>The hand comes, and the button can be used, only when the text has been read.</summary>
    public void SetGuideAniWait(string txt, float waitTime, bool autoClose)
    {
        if (!showGuide(txt))
        {
            return;
        }

        clickEnabled = false;
        TaskManager.addTask(waitTime, () => clickEnabled = true);
        goTmp?.Need<UI_GuideSign>().PointAfter(waitTime);
        if (autoClose)
        {
            closeGuideLater();
        }
    }

    public void SetDragAni(string txt, bool autoClose)
    {
        WND? template = idx switch
        {
            Hero => WND.GUIDE_HAND_HERO,
            >= 1 and <= 3 or Own => WND.GUIDE_HAND_LEFT,
            >= 4 and <= LastDealt => WND.GUIDE_HAND_RIGHT,
            _ => null,
        };
        if (place(ref goDragerEffect, template))
        {
            write(goDragerEffect, txt);
            if (autoClose)
            {
                var shown = goDragerEffect;
                TaskManager.addTask(GuideSeconds, () => hide(shown));
            }
        }
    }

    public void HideGuide()
    {
        hide(goTmp);
        shade(!clickEnabled);
    }

    public void HideDragGuide() => hide(goDragerEffect);

    private bool showGuide(string txt)
    {
        guideInitID_++;
        WND? template = idx switch
        {
            >= 1 and <= Own => WND.GUIDE_TO_BUILD_MONSTER,
            Farmer or Wood or Population or Creeps => WND.GUIDE_TO_RIGHT,
            KingTreatment => WND.GUIDE_TO_TREAT_KING,
            KingAttack or KingRecovery or KingLife => WND.GUIDE_TO_KING_TOOL,
            Prophecy => WND.GUIDE_TO_CARD,
            Players => WND.GUIDE_TO_LEFT,
            _ => null,
        };
        if (!place(ref goTmp, template))
        {
            return false;
        }

        write(goTmp, txt);
        shade(false);
        return true;
    }

    /// <summary>A card that is pointed at isn't dark like those that are kept back, also when it is only to be read.</summary>
    private void shade(bool dark)
    {
        if (builds && goLock.Alive())
        {
            goLock.Active = dark;
        }
    }

    private void closeGuideLater()
    {
        var shown = guideInitID_;
        TaskManager.addTask(GuideSeconds, () =>
        {
            if (shown == guideInitID_)
            {
                HideGuide();
            }
        });
    }

    private bool place([NotNullWhen(true)] ref SceneObject? guide, WND? template)
    {
        if (!guide.Alive())
        {
            guide = template is { } known ? UI_PrefabMgr.getPrefab(known).Copy(parent: Object) : null;
        }

        if (guide == null)
        {
            return false;
        }

        guide.Active = true;
        return true;
    }

    /// <summary>The bubble opens with its text, and older ones fall silent; without a text there is only the sign.</summary>
    internal static void write(SceneObject guide, string txt)
    {
        if (guide.GetInTree<Label>(hiddenToo: true) is not { } label)
        {
            return;
        }

        var bubble = label.Object.Parent!;
        bubble.Active = txt.Length > 0;
        if (bubble.Active)
        {
            if (speaking != bubble && speaking.Alive())
            {
                speaking.Active = false;
            }

            speaking = bubble;
        }

        label.Text = txt;
        if (txt.Length > 0)
        {
            bubble.Need<TweenScale>().Restart();
            UIManager.PlayAudioByName("guide_txt");
        }
    }

    private static void hide(SceneObject? guide)
    {
        if (guide.Alive())
        {
            guide.Active = false;
        }
    }
}
