using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Explains the combo that is offered in a level (see <see cref="Combo"/>): once for each power that can strike. The
/// help lies over the darkened board, and the level waits meanwhile.
/// </summary>
internal sealed class ComboHelp(LevelScreen screen)
{
    /// <summary>Seconds from the offer until it is explained.</summary>
    private const float Delay = 2;

    /// <summary>
    /// The board has to rest so long before the help opens: praise for the last move would stand in front of it.
    /// </summary>
    private const float RestTime = 1.2f;

    /// <summary>Sorting order of the offer's button, above the darkness of the help.</summary>
    private const int RaisedOrder = 60;

    private Routine? waiting;

    /// <summary>Make the level and the back key wait while the help is open.</summary>
    private IDisposable? pause,
        backKeyBlock;

    private SceneObject? Window => screen.PowerComboHelpContainer;

    /// <summary>Offers the combo. While the help is open, it is bright and a hand points at it.</summary>
    private SceneObject? OfferButton => screen.PowerComboButton;

    public bool IsOpen => Window != null && Window.ActiveInTree;

    /// <summary>
    /// Explains the power that would strike now, as soon as the player has a free hand. Does nothing if the player has
    /// seen that.
    /// </summary>
    public void OpenWhenFree()
    {
        waiting?.Stop();
        waiting = screen.StartRoutine(WaitAndOpen());
    }

    private IEnumerator<Wait> WaitAndOpen()
    {
        var explanation = ComboExplanation.Of(Combo.NextStrike);
        if (Window == null || explanation.WasShown)
            yield break;

        yield return Wait.Seconds(Delay);
        yield return screen.StartRoutine(WaitForRest());
        var isStillOffered = OfferButton != null && OfferButton.ActiveInTree;
        if (!isStillOffered || !IsLevelPlayed)
            yield break;
        explanation.ShowIn(Window.Require("Content/box"));
        Open();
    }

    private static bool IsLevelPlayed => Board.Instance != null && Board.Instance.IsUndecided;

    /// <summary>Waits until the board has rested for long enough, or the level is over.</summary>
    private IEnumerator<Wait> WaitForRest()
    {
        var rest = 0f;
        while (rest < RestTime && IsLevelPlayed)
        {
            yield return Wait.Frame;
            rest = screen.CanPlayerAct ? rest + Stage.Current.StepTime : 0;
        }
    }

    private void Open()
    {
        const string reason = "help for moves and strikes";
        ShowParts(isOpen: true);
        backKeyBlock = InputController.Instance.BackKeyBlocks.For(reason);
        pause = screen.Pauses.For(reason);
    }

    /// <summary>Does nothing if the help is closed.</summary>
    public void Close()
    {
        if (Window == null || !Window.ActiveSelf)
            return;
        ShowParts(isOpen: false);
        backKeyBlock?.Dispose();
        pause?.Dispose();
    }

    /// <summary>The combo is no longer offered.</summary>
    public void Withdraw()
    {
        waiting?.Stop();
        Close();
    }

    private void ShowParts(bool isOpen)
    {
        Window.SetShown(isOpen);
        GirlCharacter.SetHidden(isOpen);
        if (OfferButton == null)
            return;
        OfferButton.ShowPart("hand_anim", isOpen);
        OfferButton.GetOrAdd<SortingGroup>().SortingOrder = isOpen ? RaisedOrder : 0;
    }
}
