using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Sweets that carry a number of seconds or moves, which the player gets when they are cleared. Bombs carry one, too:
/// they are in TimesAndMoves.TimerBombs.cs.
/// </summary>
public sealed partial class TimesAndMoves : ThingOnBoard
{
    internal static ThingRules ExtraTimeRow => new(HammerProof | Sweet | BombPartner | Taken)
    {
        Hit = AtOnce((board, hit) => board.TimesAndMoves.ClearExtraTime(hit)),
        Picture = Coloured("_Fish_Time"),
        Forms = [new(LevelId.ExtraTime, "Candy_6_Fish_Time", at => at.Board.TimesAndMoves.MakeExtraTime(at.Piece))],
    };

    internal static ThingRules ExtraMovesRow => new(HammerProof | Sweet | BombPartner | Taken)
    {
        Hit = AtOnce((board, hit) => board.TimesAndMoves.ClearExtraMoves(hit)),
        Picture = Coloured("_Fish_Moves"),
        Forms =
        [
            new(LevelId.ExtraMoves, "Candy_6_Fish_Moves", at => at.Board.TimesAndMoves.MakeExtraMoves(at.Piece))
            {
                FromTop = [FromTopKind.One(FromTopId.ExtraMoves)],
            },
        ],
    };

    /// <summary>In a level against the clock a move is worth so many seconds.</summary>
    internal const int SecondsPerMove = 3;

    /// <summary>With more moves than these, the glow around their number ends.</summary>
    private const int FewMoves = 5;

    /// <summary>Seconds that each sweet with extra time gives.</summary>
    internal int ExtraTime { get; private set; } = 5;

    /// <summary>Moves that each sweet with extra moves gives.</summary>
    internal int ExtraMoves { get; private set; } = 5;

    internal void Read(LevelDocument level)
    {
        bombMoves = level.Int("BombCounter", 0);
        ExtraTime = level.Int("TimeAddValue", ExtraTime);
        ExtraMoves = level.Int("MoveAddValue", ExtraMoves);
    }

    private void MakeExtraTime(SceneObject piece)
    {
        var lowerRight = new Vector3(0.12f, -0.17f, -0.1f);
        var red = new Color(0.92f, 0.17f, 0.32f);
        var number = AddNumber(piece, "+" + Digits(ExtraTime), 0.85f, lowerRight, red);
        number.Name = ShownNumber;
        var text = number.Require<TextView>();
        text.OutlineWidth = 0.22f;
        text.OutlineColor = Color.White;
        piece.SetKind(PieceKind.ExtraTime);
    }

    private void MakeExtraMoves(SceneObject piece)
    {
        Board.SpecialDressing.DressExtraMoves(piece);
        piece.SetKind(PieceKind.ExtraMoves);
    }

    private void ClearExtraTime(PieceHit hit)
    {
        if (Board.LevelClock.AddTime(ExtraTime))
            SendToClock(hit.Piece.Find(ShownNumber));
        ShowSplash(hit.Piece);
        ClearCell(hit.Cell, hit.Piece);
    }

    /// <summary>The clock has the seconds already. Their number only flies there to show it.</summary>
    private void SendToClock(SceneObject? number)
    {
        var clock = LevelScreen.Instance == null ? null : LevelScreen.Instance.MovesText;
        if (number == null || clock == null)
            return;
        number.SetParent(Object);
        number.Position = number.Position with { Z = FlightDepth };
        number.SetLayer(FlightLayer, withChildren: true);
        Tween.ScaleTo(number, new Vector3(1.8f, 1.8f, 1), 0.3f);
        number
            .DoMove(clock.Object.Position with { Z = FlightDepth }, 0.5f)
            .SetEase(Ease.Linear)
            .OnComplete(() =>
            {
                clock.Object.DoPunchScale(new Vector3(0.25f), 0.3f);
                Destroy(number);
            });
    }

    private void ClearExtraMoves(PieceHit hit)
    {
        if (SweetCopies.ReplaceLoad(hit, "_Fish_Moves") is { } flying)
            SendToMoves(flying);
        ClearCell(hit.Cell, hit.Piece);
    }

    /// <summary>A copy of the sweet flies to the player's moves, and brings the new ones as it lands.</summary>
    private void SendToMoves(SceneObject flying)
    {
        PendingFlights.Add(flying);
        var target = LevelScreen.Instance == null ? null : LevelScreen.Instance.MovesText;
        if (target == null)
            StartRoutine(LandExtraMoves(flying));
        else
            GoalFlights.FlyTo(flying, target.Object, () => StartRoutine(LandExtraMoves(flying)));
    }

    /// <param name="piece">The copy that has flown, which is used again later.</param>
    private IEnumerator<Wait> LandExtraMoves(SceneObject piece)
    {
        PendingFlights.Land(piece);
        var isStillPlayed = !Board.IsGameOver && !IsWon && !Board.IsWinSettled;
        if (isStillPlayed)
            CreditMoves(ExtraMoves);
        Tween.ScaleTo(
            piece,
            new TweenArgs
            {
                Scale = new Vector3(0, 0, 1),
                Time = 0.5f,
                Ease = Ease.Linear,
            }
        );
        yield return Wait.Seconds(0.55f);
        if (piece == null)
            yield break;
        piece.LocalScale = Vector3.One;
        ParticleSpawner.ParticlePool.Despawn(piece);
    }

    /// <summary>
    /// Gives the player moves: from sweets, rewards or the shop. In a level against the clock they are seconds.
    /// </summary>
    public void CreditMoves(int moves)
    {
        if (Board.LevelClock.IsTimed)
        {
            Board.LevelClock.AddTime(moves * SecondsPerMove);
            return;
        }

        var screen = LevelScreen.Instance;
        if (screen == null)
            return;
        screen.AddMoves(moves);
        Board.BossStun.NoteNewMoves(moves);

        // A move that is under way is off the number already.
        var shown = screen.ShownMoves;
        screen.ShowMovesLeft(shown + moves);
        var werePanelsSentAway = shown == 0;
        if (werePanelsSentAway)
            screen.RestorePanels();
        if (screen.MovesLeft > FewMoves)
            Object.ShowPart("GamePlayUI/StarBar/turn activate effect Loop", false);
    }
}
