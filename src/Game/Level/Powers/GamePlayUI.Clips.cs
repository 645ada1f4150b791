using System.Globalization;
using Pelloria.Engine;
using Placement = Pelloria.Game.AdMobController.AdPlacement;

namespace Pelloria.Game;

/// <summary>What a clip brings in the middle of a level: moves, a power, or moves with two strikes of a power.</summary>
public partial class GamePlayUI
{
    private const string FreeComboKey = "FreePowerCombo";

    /// <summary>Offers moves and strikes at once.</summary>
    public SceneObject? PowerComboButton;

    /// <summary>The clip that was asked for here and has not been answered. All who listen hear of every clip.</summary>
    private Placement? awaitedClip;

    private static bool IsFirstCombo => !Settings.Has(FreeComboKey);

    /// <summary>One of the two stands beside the board: strikes, or else a power.</summary>
    public void EnableGiftVideoButton()
    {
        if (GamePlay.instance == null || !RunsLevels) return;
        var hasCombo = UserProfile.instance.isComboPowerAvailale;
        Show(PowerComboButton, hasCombo);
        Show(freePowerButton, !hasCombo && OfferedPowers.Count > 0 && AdMobController.Instance.IsAdAvailable(Placement.FreePower));
        if (!hasCombo || PowerComboButton == null) return;
        foreach (var power in (int[])[PowerIds.Bomb, PowerIds.FillTray, PowerIds.Rocket])
            PowerComboButton.ShowPart("powers/p-" + power.ToString(CultureInfo.InvariantCulture), power == StrikeOfLevel);
        PowerComboButton.ShowPart("vid", !IsFirstCombo);
        PowerComboButton.Require("Text").Require<TextView>().Text = TextOfMoves(UserProfile.instance.ComboPowerRewardedMoves);
    }

    /// <summary>A lesson is over: what waited for its end is offered.</summary>
    public void CheckForPowerComboFromHelp() => EnableGiftVideoButton();

    public void OnFreeMovesButtonPressed(Button button) => AskForClip(button, Placement.FreeMoves);

    public void OnFreePowerButtonPressed(Button button)
    {
        if (OfferedPowers.Count > 0) AskForClip(button, Placement.FreePower);
    }

    public void OnPowerComboButtonClicked(Button button)
    {
        if (!IsFirstCombo) AskForClip(button, Placement.PowerCombo);
        else if (MayAsk && this.Answer(button, GameUIController.ButtonTypes.blue_button_type_1)) StartRoutine(RunCombo());
    }

    private bool MayAsk => TakesTouches && !isPowerInUse && !isHelpOnScreen && !GamePlay.instance!.gameOver;

    private void AskForClip(Button button, Placement placement)
    {
        if (!MayAsk || !this.Answer(button, GameUIController.ButtonTypes.blue_button_type_1)) return;
        if (!AdMobController.Instance.IsAdAvailable(placement))
        {
            button.Object.SetActive(false);
            return;
        }

        awaitedClip = placement;
        AdMobController.Instance.ShowRewardedVideo(placement);
    }

    private void AdMobController_OnAdVideoFailed() => awaitedClip = null;

    /// <summary>Pays once, for the offer that asked.</summary>
    private void AdMobController_OnAdVideoCompleted()
    {
        if (awaitedClip is not { } clip || AdMobController.Instance.currentAd != clip || GameProcess.instance == null) return;
        awaitedClip = null;
        GameProcess.instance!.othervideowatched |= clip != Placement.PowerCombo;
        if (clip == Placement.FreePower) GivePower();
        else StartRoutine(clip == Placement.PowerCombo ? RunCombo() : GiveMoves());
    }

    private IEnumerator<Wait> GiveMoves()
    {
        hasWatchedFreeMovesVideo = true;
        Show(freeMovesButton, false);
        return StartMovesAddAnimation(movesToAdd);
    }

    /// <summary>It is in the stock before the window that shows it.</summary>
    private void GivePower()
    {
        var power = Chance.Pick(OfferedPowers);
        UserProfile.instance.SetPowerCount(power, UserProfile.instance.GetPowerCount(power) + 1, false);
        Show(freePowerButton, false);
        setGamePowerTextCount(power, true, false);
        var window = StackManager.instance.SpawnUIScreen(nameof(GamePlayVideoRewardPopup), false);
        if (window != null) window.Require<GamePlayVideoRewardPopup>().ShowPower(power);
    }

    private List<int> OfferedPowers => powerId.FindAll(id => IsUnlocked(id) && ButtonOf(id) is { } button && button.ActiveSelf);

    private int StrikeOfLevel => GamePlay.instance!.IsOpen(Objective.BossHealth) ? PowerIds.Rocket : isEggLevel ? PowerIds.FillTray : PowerIds.Bomb;

    /// <summary>Moves, and then the strikes. The player's swaps wait until they are done.</summary>
    private IEnumerator<Wait> RunCombo()
    {
        var (board, level, profile) = (GamePlay.instance!, GameProcess.instance!, UserProfile.instance);
        if (IsFirstCombo) Settings.SetInt(FreeComboKey, UserProfile.CurrentLevel);
        profile.PowerComboPerSessionCount++;
        profile.isComboPowerAvailale = false;
        level.combopowerused = true;
        Show(PowerComboButton, false);
        DataBaseManager.allowTouch = false;
        yield return StartRoutine(StartMovesAddAnimation(profile.ComboPowerRewardedMoves));
        for (var strike = 0; strike < FirebaseController.Instance.remoteConfig.power_combo_power_count; strike++)
        {
            if (board == null || board.gameComplete || board.gameOver) break;
            if (StrikeOfLevel == PowerIds.Rocket) yield return board.StartRoutine(board.OnRocketPopPower());
            else if (level.PickForStrike(StrikeOfLevel) is { } cell) yield return level.StartRoutine(level.Strike(StrikeOfLevel, cell));
        }

        DataBaseManager.allowTouch = true;
    }

    /// <summary>Against the clock moves are seconds.</summary>
    private static string TextOfMoves(int moves) => GamePlay.instance!.mode == GamePlay.TimeMode
        ? string.Create(CultureInfo.InvariantCulture, $"+{moves * GamePlay.SecondsPerMove} s")
        : string.Create(CultureInfo.InvariantCulture, $"+{moves}");
}
