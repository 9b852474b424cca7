namespace Ostrel.Game;

/// <summary>All that the guide shows, hides and says. Its steps know nothing of widgets.</summary>
public interface TuEffect
{
    /// <summary>Marks a fighter that is to be upgraded.</summary>
    void upgradeEffect(Monster monster, bool effectAutoClose);
    void closeUpgradeEffect(Monster? monster);

    /// <summary>Marks a fighter that is to be moved.</summary>
    void moveEffect(Monster monster);
    void closeMoveEffect(Monster? monster);

    /// <summary>Shows how a card is dragged into the field.</summary>
    /// <param name="txtID">The tip beside it; 0 for none.</param>
    void dragEffect(string? monsterName, int txtID, bool effectAutoClose);
    void closeDragEffect(string? monsterName);

    /// <summary>Points at a button.</summary>
    /// <param name="monsterName">The kind, where a button stands for one; may be none.</param>
    void clickEffect(int txtID, bool effectAutoClose, ButtonType button, string? monsterName);
    void closeEffect(ButtonType button, string? monsterName);

    /// <param name="ignoreMonsterName">This card stays usable; may be none.</param>
    void enableBuildBar(OpenOrClose op, string? ignoreMonsterName);

    void showMonsterSlot(OpenOrClose op);
    void showPlayerInfoBtn(OpenOrClose op);
    void showHeroBar(OpenOrClose op);
    void showSummonButton(OpenOrClose op);
    void showChatButton(OpenOrClose op);
    void showProphesyButton(OpenOrClose op);
    void showViewSwitchButton(OpenOrClose op);

    /// <summary>Nothing points at that button any more.</summary>
    void onViewSwitch();
    void showBuildLumbermenButton(OpenOrClose op);
    void showUpgradeLumberingButton(OpenOrClose op);
    void showUpgradeFoodButton(OpenOrClose op);

    void enableBuildLumbermenButton(OpenOrClose op);
    void enableUpgradeLumberingButton(OpenOrClose op);
    void enableUpgradeFoodButton(OpenOrClose op);
    void enableSummonButton(OpenOrClose op);

    void switchView(bool toKing);

    /// <summary>Speaks a tip; whatever is being said ends.</summary>
    void playSound(int id);
    void stopSound(int id);
    bool isSoundPlaying();

    /// <summary>No tip stays.</summary>
    void fallSilent();

    /// <summary>The player is asked for something, or does something of his own.</summary>
    bool isBusy();

    /// <summary>A plate says which round begins; one thing after another.</summary>
    bool isRoundAnnounced();

    void closeWoodMonsterWnd();
    bool isWoodMonsterWndVisable();

    /// <param name="autoClose">It goes after some seconds, but not before it has been spoken.</param>
    /// <param name="centerPosition">In the middle of the screen rather than in the line for notes.</param>
    void showNote(int txtID, bool autoClose, bool centerPosition);
    void closeNote(int txtID);
    void showTxtWarning(string? monsterName, int txtID);

    void showBuildingArea(OpenOrClose op);

    /// <summary>Ends what the player has begun: a menu, a move, a look after a unit.</summary>
    void closeSelectAndMoveState();
}
