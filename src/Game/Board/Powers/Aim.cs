using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>While a power waits for its cell, what it fits wobbles, the rest is dark, and the music changes.</summary>
public sealed class Aim : PartOfBoard
{
    private const float Swing = 9, SwingTime = 0.2f, HelpTime = 0.5f, DarkenTime = 0.2f, LightenTime = 0.3f, Refused = 0.35f;

    private static readonly KindSet NotShown = new(PieceKind.Honeycomb, PieceKind.JamSlice);

    /// <summary>The darkness over the board.</summary>
    internal SceneObject? DarkSheet;

    /// <summary>What stands above the darkness, with the layer where it belongs.</summary>
    private readonly List<(SceneObject Part, int Layer)> aimedAt = [];

    private readonly List<(SceneObject Target, TweenHandle Wobble)> wobbling = [];

    /// <summary>Jelly that the power refuses, for no sweet lies on it. It is only faintly seen.</summary>
    private readonly List<GroupAlpha> faint = [];

    private bool isAiming;

    /// <summary>Also for a moment after the power was used: until the darkness has gone.</summary>
    internal bool HasAnythingLit => aimedAt.Count > 0;

    /// <param name="mode">The power.</param>
    internal void StartAiming(int mode)
    {
        LowerLit();
        isAiming = true;
        var screen = LevelScreen.Instance!;
        screen.HideSettingsPanel();
        HintFinder.PauseHints();
        screen.ShutPowers();
        Board.Turn.BeginPower();
        screen.ShowArmed(mode);
        if (screen.ButtonOf(mode) is { } button) LiftOut(button);
        var strike = Board.PowerUse.ArmedStrike;
        foreach (var cell in Grid)
        {
            if (!strike.Lights(cell)) continue;
            LiftOutOfCell(cell);
            if (strike.Wobbles(cell) is { } target) Wobble(target);
            if (CellCode.IsVacant(cell.Code) && !strike.Fits(cell)) MakeFaint(cell);
        }

        if (DarkSheet != null) Destroy(DarkSheet);
        DarkSheet = Templates.Load("Prefabs/GamePlay/BlackBg")?.Spawn(Object);
        if (DarkSheet != null)
        {
            DarkSheet.LocalPosition = new Vector3(0, 0, -1);
            var sheet = DarkSheet.Require<SpriteView>();
            // Over the sweets too, unlike the darkness of a blast.
            sheet.SortingOrder = 1;
            sheet.Color = sheet.Color.WithAlpha(0);
            sheet.DoFade(0.7f, DarkenTime).SetEase(Ease.Linear);
        }

        PlayMusic(screen, BoardClips.Instance.PowerMusic);
    }

    /// <summary>The power is used or put back.</summary>
    internal IEnumerator<Wait> StopAiming()
    {
        var screen = LevelScreen.Instance!;
        if (!isAiming) yield break;
        isAiming = false;
        HideArmed();
        screen.ShowSettingsPanel();
        PlayMusic(screen, Board.Boss.IsHere ? BoardClips.Instance.BossMusic : BoardClips.Instance.LevelMusic);
        foreach (var (target, wobble) in wobbling)
        {
            // Only this: a blast may have pushed the sweet a moment ago, and it is still on its way back.
            wobble.Kill();
            if (target != null) (target.LocalAngle, target.LocalScale) = (0, Vector3.One);
        }

        wobbling.Clear();
        foreach (var part in faint)
            if (part != null) part.DoFade(1, LightenTime).SetEase(Ease.Linear);
        faint.Clear();
        var dark = DarkSheet;
        DarkSheet = null;
        if (dark == null) LowerLit();
        else
        {
            dark.Require<SpriteView>().DoFade(0, LightenTime).SetEase(Ease.Linear);
            yield return Wait.Seconds(LightenTime);
            // Before that it would be as dark as the rest, and then bright again.
            if (!isAiming) LowerLit();
            yield return Wait.Seconds(0.5f - LightenTime);
            Destroy(dark);
        }

        // Another one may have been armed meanwhile.
        if (DarkSheet == null) Board.Turn.EndPower();
    }

    internal void LowerLit()
    {
        foreach (var (part, layer) in aimedAt)
            if (part != null) part.Layer = layer;
        aimedAt.Clear();
    }

    /// <summary>The card makes way for what it covers, also where the strike itself still falls in the dark.</summary>
    internal void HideArmed()
    {
        LevelScreen.Instance!.HideArmed();
        StartRoutine(HidePowerCard());
    }

    private IEnumerator<Wait> HidePowerCard()
    {
        yield return Wait.Seconds(HelpTime);
        var card = LevelScreen.Instance == null ? null : LevelScreen.Instance.ArmedPowerCard;
        if (card != null && Board.PowerUse.ArmedPower == 0) card.SetActive(false);
    }

    /// <summary>The sweet on a free cell wobbles. Covers, boxes and large things are only lit.</summary>
    internal static SceneObject? SweetToStrike(Cell cell) => cell.IsPlayable && cell.Piece != null && !NotShown.Has(cell.Piece.Kind()) ? cell.Piece : null;

    /// <summary>All that lies on a cell, but not the ground and the frame of the board.</summary>
    private static IEnumerable<SceneObject> PartsOn(Cell cell) => cell.Tile.Children
        .Where(part => part.Name is not (Cell.TilePicture or Cell.Glitters) && !part.Name.StartsWith("Border", StringComparison.Ordinal));

    private void LiftOutOfCell(Cell cell)
    {
        foreach (var part in PartsOn(cell)) LiftOut(part);
        if (cell.Piece != null) LiftOut(cell.Piece);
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

    private void Wobble(SceneObject target)
    {
        target.LocalAngle = Swing;
        wobbling.Add((target, target.DoLocalRotate(-Swing, SwingTime).SetEase(Ease.Linear).SetLoops(-1, LoopKind.PingPong)));
    }

    /// <summary>Shows it above the darkness.</summary>
    private void LiftOut(SceneObject target)
    {
        foreach (var part in target.SelfAndBelow())
        {
            aimedAt.Add((part, part.Layer));
            part.Layer = AboveDarkness;
        }
    }

    private static void PlayMusic(LevelScreen screen, string piece)
    {
        if (screen.Music == null) return;
        screen.Music.Clip = piece;
        screen.PlayMusic();
    }
}
