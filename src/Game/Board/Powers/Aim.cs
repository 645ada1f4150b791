using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What the player sees while a power waits for its cell: the board is dark but for the cells that the power fits,
/// their sweets wobble, and the music changes.
/// </summary>
public sealed class Aim : PartOfBoard
{
    private const float Swing = 9,
        SwingTime = 0.2f,
        DarkenTime = 0.2f,
        LightenTime = 0.3f;

    /// <summary>How much is seen of jelly that the power refuses.</summary>
    private const float Refused = 0.35f;

    /// <summary>The card that explains the power stays so long after the power was used.</summary>
    private const float CardTime = 0.5f;

    /// <summary>Parts of things that may cover several cells. They do not wobble.</summary>
    private static readonly KindSet LargePieces = new(PieceKind.Honeycomb, PieceKind.JamSlice);

    private bool isAiming;

    /// <summary>The sheet that darkens the board; none while nobody aims.</summary>
    internal SceneObject? DarkSheet { get; private set; }

    /// <summary>What stands above the darkness, with the layer where it belongs.</summary>
    private readonly List<(SceneObject Part, int Layer)> lit = [];

    private readonly List<(SceneObject Target, TweenHandle Wobble)> wobbling = [];

    /// <summary>Jelly that the power refuses, for no sweet lies on it.</summary>
    private readonly List<GroupAlpha> faint = [];

    /// <summary>Also for a moment after the power was used: until the darkness has gone.</summary>
    internal bool HasAnythingLit => lit.Count > 0;

    // ---- Beginning ----

    /// <param name="power">One of <see cref="PowerIds"/>.</param>
    internal void StartAiming(int power)
    {
        LowerLit();
        isAiming = true;
        var screen = LevelScreen.Instance!;
        screen.HideSettingsPanel();
        HintFinder.PauseHints();
        screen.ShutPowers();
        Board.Turn.BeginPower();
        screen.ShowArmed(power);
        if (screen.ButtonOf(power) is { } button)
            LiftOut(button);
        ShowTargets(Board.PowerUse.ArmedStrike);
        DarkenBoard();
        PlayMusic(screen, BoardClips.Instance.PowerMusic);
    }

    private void ShowTargets(Strike strike)
    {
        foreach (var cell in Grid)
        {
            if (!strike.Lights(cell))
                continue;
            foreach (var part in PartsOn(cell))
                LiftOut(part);
            if (cell.Piece != null)
                LiftOut(cell.Piece);
            if (strike.Wobbles(cell) is { } target)
                Wobble(target);
            if (CellCode.IsVacant(cell.Code) && !strike.Fits(cell))
                MakeFaint(cell);
        }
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
        sheet.DoFade(0.7f, DarkenTime).SetEase(Ease.Linear);
    }

    /// <summary>
    /// The part of a cell that wobbles for most powers: its sweet, if it is free. Covers, boxes and large things are
    /// only lit.
    /// </summary>
    internal static SceneObject? SweetToStrike(Cell cell) =>
        cell.IsPlayable && cell.Piece != null && !LargePieces.Has(cell.Piece.Kind()) ? cell.Piece : null;

    /// <summary>All that lies on a cell, but not the ground and the frame of the board.</summary>
    private static IEnumerable<SceneObject> PartsOn(Cell cell) =>
        cell.Tile.Children.Where(part =>
            part.Name is not (Cell.TilePicture or Cell.Glitters)
            && !part.Name.StartsWith("Border", StringComparison.Ordinal)
        );

    /// <summary>Shows an object above the darkness.</summary>
    private void LiftOut(SceneObject target)
    {
        foreach (var part in target.SelfAndBelow())
        {
            lit.Add((part, part.Layer));
            part.Layer = AboveDarkness;
        }
    }

    private void Wobble(SceneObject target)
    {
        target.LocalAngle = Swing;
        wobbling.Add(
            (target, target.DoLocalRotate(-Swing, SwingTime).SetEase(Ease.Linear).SetLoops(-1, LoopKind.PingPong))
        );
    }

    private void MakeFaint(Cell cell)
    {
        foreach (var part in PartsOn(cell))
        {
            var look = part.GetOrAdd<GroupAlpha>();
            look.DoFade(Refused, DarkenTime).SetEase(Ease.Linear);
            faint.Add(look);
        }
    }

    // ---- Ending ----

    /// <summary>The power is used or put back.</summary>
    internal IEnumerator<Wait> StopAiming()
    {
        var screen = LevelScreen.Instance!;
        if (!isAiming)
            yield break;
        isAiming = false;
        HideArmed();
        screen.ShowSettingsPanel();
        PlayMusic(screen, Board.Boss.IsHere ? BoardClips.Instance.BossMusic : BoardClips.Instance.LevelMusic);
        StopWobbling();
        foreach (var part in faint)
            if (part != null)
                part.DoFade(1, LightenTime).SetEase(Ease.Linear);
        faint.Clear();

        var dark = DarkSheet;
        DarkSheet = null;
        if (dark == null)
            LowerLit();
        else
        {
            dark.Require<SpriteView>().DoFade(0, LightenTime).SetEase(Ease.Linear);
            yield return Wait.Seconds(LightenTime);
            // Before that it would be as dark as the rest, and then bright again.
            if (!isAiming)
                LowerLit();
            yield return Wait.Seconds(0.5f - LightenTime);
            Destroy(dark);
        }

        // Another one may have been armed meanwhile.
        if (DarkSheet == null)
            Board.Turn.EndPower();
    }

    private void StopWobbling()
    {
        foreach (var (target, wobble) in wobbling)
        {
            // Only this: a blast may have pushed the sweet a moment ago, and it is still on its way back.
            wobble.Kill();
            if (target != null)
                (target.LocalAngle, target.LocalScale) = (0, Vector3.One);
        }

        wobbling.Clear();
    }

    /// <summary>Puts all that was lifted out back into its layer.</summary>
    internal void LowerLit()
    {
        foreach (var (part, layer) in lit)
            if (part != null)
                part.Layer = layer;
        lit.Clear();
    }

    /// <summary>
    /// The power's card makes way for what it covers. It does so before the blow, also where that still falls in the
    /// dark.
    /// </summary>
    internal void HideArmed()
    {
        LevelScreen.Instance!.HideArmed();
        StartRoutine(HidePowerCard());
    }

    private IEnumerator<Wait> HidePowerCard()
    {
        yield return Wait.Seconds(CardTime);
        var card = LevelScreen.Instance == null ? null : LevelScreen.Instance.ArmedPowerCard;
        if (card != null && Board.PowerUse.ArmedPower == 0)
            card.SetActive(false);
    }

    private static void PlayMusic(LevelScreen screen, string piece)
    {
        if (screen.Music == null)
            return;
        screen.Music.Clip = piece;
        screen.PlayMusic();
    }
}
