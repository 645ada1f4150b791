using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the player sees while a power waits for its cell: the board is dark but for the cells that the power fits, and
/// the music changes.
/// </summary>
public sealed class Aim : BoardPart
{
    /// <summary>How much the sheet hides of what it covers.</summary>
    private const float Darkness = 0.7f;

    private const float DarkenTime = 0.2f,
        LightenTime = 0.3f;

    /// <summary>Seconds from the end of aiming until the dark sheet is taken away.</summary>
    private const float SheetRemovalTime = 0.5f;

    /// <summary>Seconds until the card that explains the power is switched off. It has slid out by then.</summary>
    private const float CardTime = 0.5f;

    /// <summary>Parts of things that may cover several cells. They do not wobble.</summary>
    private static readonly KindSet LargePieces = new(PieceKind.Honeycomb, PieceKind.JamSlice);

    /// <summary>What lights up for the power that was armed last.</summary>
    private AimTargets targets = new();

    private bool isAiming;

    /// <summary>The sheet that darkens the board; none while nobody aims.</summary>
    internal SceneObject? DarkSheet { get; private set; }

    /// <summary>Also true for a moment after the power was used: until the darkness has gone.</summary>
    internal bool HasAnythingLit => targets.HasAnythingLifted;

    /// <summary>
    /// The level is left: puts what stands above the darkness back into its layers, whether or not the aim has ended.
    /// </summary>
    internal void RestoreTargets() => targets.RestoreLifted();

    /// <summary>
    /// The part of a cell that wobbles for most powers: its sweet, if it is free. Covers and large things are only lit.
    /// </summary>
    internal static SceneObject? SweetToStrike(Cell cell)
    {
        var hasFreePiece = cell.IsPlayable && cell.Piece != null;
        return hasFreePiece && !LargePieces.Has(cell.Piece!.Kind()) ? cell.Piece : null;
    }

    // ---- Beginning ----

    /// <param name="power">One of <see cref="PowerIds"/>.</param>
    /// <param name="strike">Says which cells light up for it.</param>
    internal void StartAiming(int power, Strike strike)
    {
        // Another power may have been put back only a moment ago.
        targets.RestoreLifted();
        targets = new AimTargets();
        isAiming = true;

        var screen = LevelScreen.Instance!;
        screen.HidePauseButton();
        HintFinder.PauseHints();
        screen.DisablePowers();
        Board.Turn.StartPower();
        screen.PowerBar.Armed.Show(power);
        if (screen.PowerBar.ButtonOf(power) is { } button)
            targets.LiftOut(button);
        targets.Show(Grid, strike);
        DarkenBoard();
        PlayMusic(BoardClips.Instance.PowerMusic);
    }

    private void DarkenBoard()
    {
        if (DarkSheet != null)
            Destroy(DarkSheet);
        DarkSheet = Templates.Load("Prefabs/GamePlay/BlackBg")?.Spawn(Object);
        if (DarkSheet == null)
            return;
        DarkSheet.LocalPosition = new Vector3(0, 0, -1);
        var sheet = DarkSheet.Require<SpriteView>();
        // Over the sweets too, unlike the darkness of a blast.
        sheet.SortingOrder = 1;
        sheet.Color = sheet.Color.WithAlpha(0);
        sheet.DoFade(Darkness, DarkenTime).SetEase(Ease.Linear);
    }

    // ---- Ending ----

    /// <summary>The power is used or put back.</summary>
    internal IEnumerator<Wait> StopAiming()
    {
        if (!isAiming)
            yield break;
        isAiming = false;
        HideArmed();
        LevelScreen.Instance!.ShowPauseButton();
        PlayMusic(Board.BossFigure.IsVisible ? BoardClips.Instance.BossMusic : BoardClips.Instance.LevelMusic[0]);
        targets.EndShow();

        yield return StartRoutine(LightenBoard());
        // The next power, which may have been armed meanwhile, is still in use.
        if (!isAiming)
            Board.Turn.EndPower();
    }

    private IEnumerator<Wait> LightenBoard()
    {
        // The player may arm the next power meanwhile, which has a sheet and targets of its own.
        var (sheet, lit) = (DarkSheet, targets);
        DarkSheet = null;
        if (sheet == null)
        {
            lit.RestoreLifted();
            yield break;
        }

        sheet.Require<SpriteView>().DoFade(0, LightenTime).SetEase(Ease.Linear);
        yield return Wait.Seconds(LightenTime);
        // Not before: the targets would turn as dark as the rest, and then bright again.
        lit.RestoreLifted();
        yield return Wait.Seconds(SheetRemovalTime - LightenTime);
        Destroy(sheet);
    }

    /// <summary>
    /// Hides the power's card, which makes way for what it covers. Powers that strike in the dark call this before the
    /// blow, and <see cref="StopAiming"/> after it.
    /// </summary>
    internal void HideArmed()
    {
        LevelScreen.Instance!.PowerBar.Armed.Hide();
        StartRoutine(HidePowerCard());
    }

    private IEnumerator<Wait> HidePowerCard()
    {
        yield return Wait.Seconds(CardTime);
        var card = LevelScreen.Instance == null ? null : LevelScreen.Instance.ArmedPowerCard;
        if (card != null && !Board.PowerUse.IsAnyArmed)
            card.SetActive(false);
    }

    private static void PlayMusic(string piece)
    {
        var screen = LevelScreen.Instance!;
        if (screen.Music == null)
            return;
        screen.Music.Clip = piece;
        LevelMusic.Play(screen);
    }
}
