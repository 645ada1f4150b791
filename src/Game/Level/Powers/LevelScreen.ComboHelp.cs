using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Explains the combo that is offered beside the board (see LevelScreen.Combo.cs): once for each power that can strike.
/// </summary>
public partial class LevelScreen
{
    /// <summary>Sorting order of the button above the darkness of the help.</summary>
    private const int RaisedOrder = 60;

    /// <summary>
    /// The board has to rest so long before the help opens: praise for the last move would stand in front of it.
    /// </summary>
    private const float RestTime = 1.2f;

    private const float HelpDelay = 2;

    /// <summary>How the combo is explained, for each power that can strike.</summary>
    /// <param name="Strike">The power.</param>
    /// <param name="Banner">The part of the help with its picture.</param>
    /// <param name="Text">Id of its text. Levels against the clock have one that ends in "Seconds".</param>
    /// <param name="ShownKey">Settings key: there once the player has seen this help.</param>
    private sealed record ComboHelp(int Strike, string Banner, string Text, string ShownKey);

    private static readonly ComboHelp[] ComboHelps =
    [
        new(PowerIds.Bomb, "img-banner", "help_combo", "ShownPowerComboHelp"),
        new(PowerIds.Rocket, "img-banner-boss", "help_combo_boss", "ShownPowerComboHelpBoss"),
        new(PowerIds.FillTray, "img-banner-cube", "help_combo_cube", "ShownPowerComboHelpCube"),
    ];

    /// <summary>The help lies over the darkened board.</summary>
    public SceneObject? PowerComboHelpContainer;

    private bool IsComboExplained => PowerComboHelpContainer != null && PowerComboHelpContainer.ActiveInTree;

    /// <summary>
    /// Explains the combo as soon as the player has a free hand: once for each power that can strike.
    /// </summary>
    public IEnumerator<Wait> ExplainComboWhenFree(float delay)
    {
        var strike = NextStrike;
        var help = Array.Find(ComboHelps, help => help.Strike == strike)!;
        if (PowerComboHelpContainer == null || Settings.Has(help.ShownKey))
            yield break;
        yield return Wait.Seconds(delay);
        var rest = 0f;
        while (rest < RestTime)
        {
            if (Board.Instance == null || Board.Instance.IsGameOver || Board.Instance.IsWon)
                yield break;
            yield return Wait.Frame;
            rest = HasFreeHand ? rest + Stage.Current.StepTime : 0;
        }

        if (PowerComboButton == null || !PowerComboButton.ActiveInTree)
            yield break;
        Settings.SetInt(help.ShownKey, 1);
        FillComboHelp(PowerComboHelpContainer.Require("Content/box"), help);
        ShowComboHelp(true);
    }

    private static void FillComboHelp(SceneObject box, ComboHelp shown)
    {
        foreach (var help in ComboHelps)
            box.ShowPart(help.Banner, help == shown);
        box.Require("icon").Require<ImageView>().Sprite = IsTimed ? "clock" : "moves";
        box.Require("moves").Require<TextView>().Text = TextOfMoves(ComboOffer.Moves);
        var text = IsTimed ? shown.Text + "Seconds" : shown.Text;
        box.Require(shown.Banner + "/txt").Require<TextView>().SetTextById(text);
    }

    public void OnPowerComboHelpButtonPressed(Button button)
    {
        if (WindowTaps.TryTap(button))
            ShowComboHelp(false);
    }

    /// <summary>Make the level and the back key wait while the help is open.</summary>
    private IDisposable? comboHelpPause,
        comboHelpKeyBlock;

    /// <summary>
    /// Opens or closes the help. While it is open the level waits, and the button stands above the darkness.
    /// </summary>
    private void ShowComboHelp(bool shown)
    {
        const string reason = "help for moves and strikes";
        if (PowerComboHelpContainer == null || PowerComboButton == null || PowerComboHelpContainer.ActiveSelf == shown)
            return;
        PowerComboHelpContainer.SetActive(shown);
        PowerComboButton.ShowPart("hand_anim", shown);
        PowerComboButton.GetOrAdd<SortingGroup>().SortingOrder = shown ? RaisedOrder : 0;
        GirlCharacter.SetHidden(shown);
        comboHelpKeyBlock?.Dispose();
        comboHelpKeyBlock = shown ? InputController.Instance.BackKeyBlocks.For(reason) : null;
        comboHelpPause?.Dispose();
        comboHelpPause = shown ? Pauses.For(reason) : null;
    }
}
