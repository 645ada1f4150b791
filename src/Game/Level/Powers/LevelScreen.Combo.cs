using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Moves and two strikes of a power at once, for one clip. The first time it is a present.</summary>
public partial class LevelScreen
{
    private const string FreeComboKey = "FreePowerCombo";
    private const int RaisedOrder = 60;

    /// <summary>What the last move has made, and the word of praise for it, stand in front of everything for a while after the board is free.</summary>
    private const float RestTime = 1.2f;

    private static readonly (int Strike, string Banner, string Text, string ShownKey)[] ComboHelps =
    [
        (PowerIds.Bomb, "img-banner", "help_combo", "ShownPowerComboHelp"),
        (PowerIds.Rocket, "img-banner-boss", "help_combo_boss", "ShownPowerComboHelpBoss"),
        (PowerIds.FillTray, "img-banner-cube", "help_combo_cube", "ShownPowerComboHelpCube"),
    ];

    /// <summary>The offer, and what explains it.</summary>
    public SceneObject? PowerComboButton, PowerComboHelpContainer;

    private static bool IsFirstCombo => !Settings.Has(FreeComboKey);

    private bool IsComboExplained => PowerComboHelpContainer != null && PowerComboHelpContainer.ActiveInTree;

    private void ShowCombo()
    {
        if (PowerComboButton == null) return;
        ShowStrike();
        PowerComboButton.ShowPart("vid", !IsFirstCombo);
        PowerComboButton.ShowPart("txtFree", IsFirstCombo);
        PowerComboButton.Require("Text").Require<TextView>().Text = TextOfMoves(ComboOffer.Moves);
        StopRoutine(nameof(ExplainComboWhenFree));
        StartRoutine(nameof(ExplainComboWhenFree), 2f);
    }

    /// <summary>It may change with a move.</summary>
    private void ShowStrike()
    {
        if (PowerComboButton is not { ActiveSelf: true } button) return;
        var shown = StrikeOfLevel;
        foreach (var (strike, _, _, _) in ComboHelps) button.ShowPart("powers/p-" + strike.ToString(CultureInfo.InvariantCulture), strike == shown);
    }

    /// <summary>Explains the offer once for each kind of level, as soon as the player has a free hand.</summary>
    public IEnumerator<Wait> ExplainComboWhenFree(float delay)
    {
        var explained = StrikeOfLevel;
        var (_, banner, text, key) = Array.Find(ComboHelps, help => help.Strike == explained);
        if (PowerComboHelpContainer == null || Settings.Has(key)) yield break;
        yield return Wait.Seconds(delay);
        for (var rest = 0f; rest < RestTime; rest = MayAsk ? rest + Stage.Current.StepTime : 0)
        {
            if (Board.Instance == null || Board.Instance!.IsGameOver || Board.Instance.IsWon) yield break;
            yield return Wait.Frame;
        }

        if (PowerComboButton == null || !PowerComboButton.ActiveInTree) yield break;
        Settings.SetInt(key, 1);
        var box = PowerComboHelpContainer!.Require("Content/box");
        foreach (var help in ComboHelps) box.ShowPart(help.Banner, help.Banner == banner);
        box.Require("icon").Require<ImageView>().Sprite = IsTimed ? "clock" : "moves";
        box.Require("moves").Require<TextView>().Text = TextOfMoves(ComboOffer.Moves);
        box.Require(banner + "/txt").Require<TextView>().SetTextById(IsTimed ? text + "Seconds" : text);
        ExplainCombo(true);
    }

    public void OnPowerComboHelpButtonPressed(Button button)
    {
        if (WindowTaps.TryTap(button)) ExplainCombo(false);
    }

    public void OnPowerComboButtonClicked(Button button)
    {
        if (IsComboExplained && InputController.IsInputEnabled) ExplainCombo(false);
        RequestVideoAd(button, AdMobController.AdPlacement.PowerCombo);
    }

    private IDisposable? comboHelp, comboBackKeyBlock;

    /// <summary>The button stands above the darkness, and the level waits.</summary>
    private void ExplainCombo(bool shown)
    {
        if (PowerComboHelpContainer == null || PowerComboButton == null || PowerComboHelpContainer.ActiveSelf == shown) return;
        PowerComboHelpContainer.SetActive(shown);
        PowerComboButton.ShowPart("hand_anim", shown);
        PowerComboButton.GetOrAdd<SortingGroup>().SortingOrder = shown ? RaisedOrder : 0;
        GirlCharacter.SetHidden(shown);
        comboBackKeyBlock?.Dispose();
        comboBackKeyBlock = shown ? InputController.Instance.BackKeyBlocks.For("help for moves and strikes") : null;
        comboHelp?.Dispose();
        comboHelp = shown ? Pauses.For("help for moves and strikes") : null;
    }

    /// <summary>Once the boss is beaten or all trays are full, the bomb is of more use. It looks at the whole board.</summary>
    private static int StrikeOfLevel => Array.Find([PowerIds.Rocket, PowerIds.FillTray], Board.Instance!.PowerUse.IsOfUse) is > 0 and var strike ? strike : PowerIds.Bomb;

    /// <summary>Moves, and then the strikes. The player's swaps wait until they are done.</summary>
    private IEnumerator<Wait> RunCombo()
    {
        var (board, level) = (Board.Instance!, LevelController.Instance!);
        if (IsFirstCombo) Settings.SetInt(FreeComboKey, UserProfile.CurrentLevel);
        level.Combo.Take();
        Analytics.Instance.LogComboPower("common");
        Analytics.Instance.LogComboPower(LevelReader.HasFewerMoves ? "with_move_reduce" : "without_move_reduce");
        Show(PowerComboButton, false);
        using var hold = board.Busy.For("moves and strikes");
        yield return StartRoutine(CreditExtraMoves(ComboOffer.Moves));
        Cell? tray = null;
        for (var strike = 0; strike < FirebaseController.Instance.Config.power_combo_power_count; strike++)
        {
            if (board == null || board.IsWon || board.IsGameOver) break;
            var power = StrikeOfLevel;
            if (power == PowerIds.Rocket) yield return board.StartRoutine(board.Boss.FireRocket());
            else if ((tray is not null && PowerEffects.IsTray(tray) ? tray : board.PowerUse.PickForStrike(power)) is { } cell)
            {
                // One tray is filled before the next.
                tray = power == PowerIds.FillTray ? cell : null;
                if (tray is null) yield return StartRoutine(board.Crown.SendBomb(cell));
                yield return level.StartRoutine(board.PowerUse.StrikeAt(power, cell));
            }
        }

        hold.Dispose();
        ShowVideoOffer();
    }
}
