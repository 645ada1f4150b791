namespace Pelloria.Game;

/// <summary>
/// Shows the buttons on the level's screen that offer advertising clips: for moves, for a power, or for the
/// <see cref="Combo"/> of both. <see cref="RewardedClip"/> shows the clips and gives the rewards.
/// </summary>
internal sealed class ClipButtons(LevelScreen screen)
{
    /// <summary>The button that offers more moves, as they run low.</summary>
    internal MovesClipButton Moves { get; } = new(screen);

    /// <summary>Powers that a clip can bring: they are in the bar, and of use on this board.</summary>
    internal List<int> UsefulPowers =>
        screen.PowerBar.Ids.FindAll(id =>
            PowerStatus.IsUnlocked(id)
            && screen.PowerBar.ButtonOf(id) is { ActiveSelf: true }
            && Board.Instance!.PowerTargets.IsUseful(id)
        );

    /// <summary>Shows one of two buttons: for the combo, or else for a power.</summary>
    internal void Show()
    {
        var board = Board.Instance;
        var isPlayed = board != null && board.IsUndecided && !board.IsWinFinal;
        if (!isPlayed || !screen.RunsLevels)
            return;

        // There may have been no clip yet when the level was opened.
        var offer = LevelController.Instance!.ComboOffer;
        offer.OpenIfPossible();
        if (offer.IsOpen)
        {
            screen.FreePowerButton.SetShown(false);
            screen.Combo.ShowButton();
            return;
        }

        screen.PowerComboButton.SetShown(false);
        screen.FreePowerButton.SetShown(UsefulPowers.Count > 0 && AdMobController.Instance.IsClipAvailable());
    }

    /// <summary>The level is about to end. If the player goes on after all, they come back.</summary>
    internal void Hide()
    {
        Moves.Hide();
        screen.FreePowerButton.SetShown(false);
        screen.PowerComboButton.SetShown(false);
    }

    /// <summary>The screen opens or closes: nothing is offered, nor explained any more.</summary>
    internal void Withdraw()
    {
        screen.Combo.Withdraw();
        screen.FreePowerButton.SetShown(false);
    }
}
