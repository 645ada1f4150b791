using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Mixes the sweets when the player has no move left, or uses a power for it: all fly to the middle of the board, three
/// of one colour are laid where they make a sure move, and the others are dealt by chance.
/// </summary>
public sealed class Shuffle : PartOfBoard
{
    public bool IsShuffling { get; private set; }

    /// <summary>How fast sweets fly to the middle of the board.</summary>
    private const float GatheringSpeed = 7;

    /// <summary>How long the gathering lasts, in frames, on any board.</summary>
    private const int GatheringFrames = 78;

    /// <summary>Cells that are filled in one frame.</summary>
    private const int DealtInAFrame = 5;

    /// <summary>Where the sweets will lie.</summary>
    /// <param name="MoveCells">Get <paramref name="MovePieces"/>, so that the player has a sure move.</param>
    /// <param name="OtherCells">Get <paramref name="OtherPieces"/>, dealt by chance.</param>
    private sealed record Plan(
        List<Cell> MoveCells,
        List<SceneObject> MovePieces,
        List<Cell> OtherCells,
        List<SceneObject> OtherPieces
    );

    /// <summary>
    /// Waits until the board is still, then shuffles it. Without enough sweets for a move, the level is lost.
    /// </summary>
    /// <param name="byPower">The player has used the shuffle power: moves may be left, and no notice says
    /// otherwise.</param>
    internal IEnumerator<Wait> ShuffleBoard(bool byPower)
    {
        Log.Info($"ShuffleBoard - {IsShuffling}");
        if (IsShuffling)
            yield break;
        IsShuffling = true;
        using var hold = Board.Busy.For(Shuffling);
        HintFinder.PauseHints();
        while (!IsBoardStill())
            yield return Wait.Frame;
        if (IsWon || LevelScreen.Instance == null || !LevelScreen.Instance!.IsLevelRunning)
        {
            IsShuffling = false;
            yield break;
        }

        InputController.Instance.DisableInput();
        var notice = byPower ? null : ShowShuffleNotice();
        yield return Wait.Seconds(0.5f);
        while (Board.Turn.IsCascading)
            yield return Wait.Frame;
        StartClip(BoardClips.Instance.ShuffleBegins);

        var plan = MakePlan();
        // Nobody loses as long as the board may change by itself.
        for (var turn = 0; plan is null && BringsOtherSweets(turn); turn++)
        {
            yield return StartRoutine(
                Board.SnowOnBoard.IsFrozen ? Board.SnowOnBoard.ThawOneLayer() : Board.Conveyors.RunAll()
            );
            // What has fallen may have met the last goal.
            if (IsWon)
                break;
            plan = MakePlan();
        }

        if (plan is not null)
            yield return StartRoutine(LayAnew(plan, notice));
        else if (!IsWon)
        {
            Board.Outcome.Lose("txt_lostNoMove");
            // The window that shows the lost level opens only while the input is enabled.
            InputController.Instance.EnableInput();
        }

        if (notice != null)
            Destroy(notice);
        IsShuffling = false;
        hold.Dispose();
        // This opens the input and looks for a move, or closes a level that was won meanwhile.
        // From then on the board is the player's: nothing may follow.
        if (plan is not null || (IsWon && !Board.IsWinSettled))
            yield return StartRoutine(Board.EndMove(countMove: false));
    }

    /// <summary>
    /// Snow thaws by itself, and belts bring other sweets. Belts are tried a few times only, so that this ends.
    /// </summary>
    private bool BringsOtherSweets(int turn)
    {
        const int mostTurnsOfBelts = 5;
        return Board.SnowOnBoard.IsFrozen || (Board.Conveyors.HasBelts && turn < mostTurnsOfBelts);
    }

    private bool IsBoardStill() =>
        InputController.IsInputEnabled
        && !Board.Turn.IsCascading
        && CloudGateway.AllowsTouch
        && !Board.Busy.AnyBut(Shuffling);

    /// <summary>
    /// Deals the first sweet left that makes no line on the cell, or else the first one left; null when all are dealt.
    /// </summary>
    /// <param name="dealt">Places in the list of the sweets already dealt. Gets that of this one.</param>
    internal SceneObject? TakePieceFor(Cell cell, List<SceneObject> pieces, List<int> dealt)
    {
        List<int> left = [.. Enumerable.Range(0, pieces.Count).Except(dealt)];
        if (left.Count == 0)
            return null;
        var withoutLine = left.FindIndex(place => !MakesLine(cell, pieces[place].Name));
        var chosen = left[Math.Max(withoutLine, 0)];
        dealt.Add(chosen);
        return pieces[chosen];
    }

    /// <summary>Whether a sweet of this name would make three in a row there.</summary>
    private bool MakesLine(Cell cell, string name)
    {
        return MakesLineAlong(down: 1, right: 0) || MakesLineAlong(down: 0, right: 1);

        bool MakesLineAlong(int down, int right)
        {
            return (IsSame(-2) && IsSame(-1)) || (IsSame(-1) && IsSame(1)) || (IsSame(1) && IsSame(2));

            bool IsSame(int steps) =>
                Grid.CellAt(cell.Row + steps * down, cell.Column + steps * right) is { } other
                && CellCode.IsMatchable(other.Code)
                && other.Piece != null
                && other.Piece.Name == name;
        }
    }

    /// <summary>
    /// Finds all sweets and ghosts that can move. Three sweets of one colour, or three ghosts, are to make a move; null
    /// if there are no such three, or no place for them.
    /// </summary>
    private Plan? MakePlan()
    {
        var cells = Grid.CellsWhere(cell =>
            cell.IsPlayable && cell.Piece != null && cell.Piece.Kind() is PieceKind.Sweet or PieceKind.Ghost
        );
        var pieces = cells.ConvertAll(cell => cell.Piece!);
        var movePieces = ThreeAlike(pieces);
        if (movePieces is null)
            return null;

        ShuffleList(cells);
        var moveCells = HintFinder.Instance!.FindPlaceForMove(cells);
        if (moveCells.Count < 3)
            return null;
        cells.RemoveAll(moveCells.Contains);
        pieces.RemoveAll(movePieces.Contains);
        return new Plan(moveCells, movePieces, cells, pieces);
    }

    private static List<SceneObject>? ThreeAlike(List<SceneObject> pieces)
    {
        var ofOneColour = pieces
            .Where(piece => piece.IsKind(PieceKind.Sweet))
            .GroupBy(piece => piece.Colour())
            .Where(group => group.Count() >= 3)
            .MinBy(group => group.Key);
        var ghosts = pieces.Where(piece => piece.IsKind(PieceKind.Ghost));
        List<SceneObject> three = [.. (ofOneColour ?? ghosts).Take(3)];
        return three.Count == 3 ? three : null;
    }

    private IEnumerator<Wait> LayAnew(Plan plan, SceneObject? notice)
    {
        ShuffleList(plan.OtherPieces);
        ShuffleList(plan.OtherCells);
        yield return StartRoutine(Gather(plan.MovePieces, plan.OtherPieces));
        StartClip(BoardClips.Instance.ShuffledDeal);
        yield return StartRoutine(Deal(plan));
        if (notice != null)
        {
            const float shrinking = 0.3f;
            var shrunk = new TweenArgs
            {
                X = 0,
                Y = 0,
                Time = shrinking,
                Ease = Ease.InSine,
            };
            Tween.ScaleTo(notice, shrunk);
            yield return Wait.Seconds(shrinking);
        }

        yield return Wait.Seconds(Board.MoveTime);
        yield return StartRoutine(Board.ResolveCascadeStep(finishMove: true));
    }

    /// <summary>All fly to the middle of the board, one in each frame.</summary>
    private IEnumerator<Wait> Gather(List<SceneObject> first, List<SceneObject> others)
    {
        var centre = (Grid[0, 0].Tile.LocalPosition + Grid.Last.Tile.LocalPosition) / 2;
        foreach (var piece in first)
            FlyTo(piece, centre);
        for (var i = 0; i < Math.Max(others.Count, GatheringFrames); i++)
        {
            if (i < others.Count)
                FlyTo(others[i], centre);
            yield return Wait.Frame;
        }
    }

    private static void FlyTo(SceneObject? piece, Vector3 place)
    {
        if (piece == null)
            return;
        Tween.MoveTo(
            piece,
            new TweenArgs
            {
                Position = place,
                Ease = Ease.Linear,
                Speed = GatheringSpeed,
                IsLocal = true,
            }
        );
    }

    private IEnumerator<Wait> Deal(Plan plan)
    {
        foreach (var (cell, piece) in plan.MoveCells.Zip(plan.MovePieces))
        {
            DealTo(cell, piece);
            yield return Wait.Frame;
        }

        List<int> dealt = [];
        foreach (var (number, cell) in plan.OtherCells.Index())
        {
            if (TakePieceFor(cell, plan.OtherPieces, dealt) is { } piece)
                DealTo(cell, piece);
            if (number % DealtInAFrame == 0)
                yield return Wait.Frame;
        }
    }

    private void DealTo(Cell cell, SceneObject piece)
    {
        Board.MovePiece(piece, cell, Board.MoveTime);
        cell.Piece = piece;
        NoteToMatch(cell);
    }

    /// <summary>
    /// Says that no move is left: in English with a drawn word, in other languages with a written one.
    /// </summary>
    private SceneObject? ShowShuffleNotice()
    {
        var notice = LocaleManager.Instance.IsEnglish ? ShowWord(PraisePopup.NoMoveLeft) : WriteShuffleNotice();
        if (notice == null)
            return null;
        Tween.ScaleFrom(
            notice,
            new TweenArgs
            {
                X = 0,
                Y = 0,
                Time = 0.8f,
                Ease = Ease.OutElastic,
            }
        );
        ParticleSpawner.ParticlePool.Spawn("Texts", position: notice.Position);
        ParticleSpawner.ParticlePool.Spawn("delicious", position: notice.Position);
        return notice;
    }

    private static SceneObject? WriteShuffleNotice()
    {
        var notice = Templates.Load("Prefabs/GamePlay/noPossibleMoveText")?.Spawn(LevelController.Instance!.BoardRoot);
        if (notice != null)
            notice.LocalPosition = new Vector3(0, 0, -600);
        return notice;
    }
}
