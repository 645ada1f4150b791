using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>
/// When no move is left: gathers the candies in the middle of the board, lays three of a colour where they make a
/// sure move, and deals the others back.
/// </summary>
public sealed class Shuffle : PartOfBoard
{
    public bool shuffling;

    internal const float GatheringSpeed = 7;

    /// <summary>How long the gathering lasts, in frames, on any board.</summary>
    private const int GatheringFrames = 78;

    /// <summary>Cells that are filled in one frame.</summary>
    private const int DealtInAFrame = 5;

    internal IEnumerator<Wait> ShuffleBoard(bool PowerUsed)
    {
        Log.Info($"SuffleBoard - {shuffling}");
        if (shuffling) yield break;
        shuffling = true;
        using var hold = Board.Busy.For(Shuffling);
        MatchIndicator.PauseHints();
        while (!InputController.canInput || Board.isAutoMatchOn || !DataBaseManager.allowTouch || Board.Busy.AnyBut(Shuffling)) yield return Wait.Frame;
        if (gameComplete || GamePlayUI.instance == null || !GamePlayUI.instance!.isGamePlay)
        {
            shuffling = false;
            yield break;
        }

        InputController.instance.DisableInput();
        var notice = PowerUsed ? null : ShowShuffleNotice();
        yield return Wait.Seconds(0.5f);
        while (Board.isAutoMatchOn) yield return Wait.Frame;
        StartClip(GamePlaySounds.instance.objectiveInst);

        var (cells, candies) = FindShuffled();
        var sureMove = PickSureMove(cells, candies);
        // Snow goes by itself, and belts bring other sweets: nobody loses by what is about to change.
        const int mostTurnsOfBelts = 5;
        for (var turn = 0; sureMove is null && (Board.SnowOnBoard.IsFrozen || (Board.Conveyors.HasBelts && turn < mostTurnsOfBelts)); turn++)
        {
            yield return StartRoutine(Board.SnowOnBoard.IsFrozen ? Board.SnowOnBoard.checkForFreezedObject() : Board.Conveyors.RunBelts());
            // What has fallen may have met the last goal.
            if (gameComplete) break;
            (cells, candies) = FindShuffled();
            sureMove = PickSureMove(cells, candies);
        }

        if (sureMove is var (moveCells, moveCandies)) yield return StartRoutine(LayAnew(moveCells, moveCandies, cells, candies, notice));
        else if (!gameComplete)
        {
            Board.Lose("txt_lostNoMove");
            // The result waits for it.
            InputController.instance.EnableInput();
        }

        if (notice != null) Destroy(notice);
        shuffling = false;
        hold.Dispose();
        // This opens the input and looks for a move, or closes a level that was won meanwhile.
        // From then on the board is the player's: nothing may follow.
        if (sureMove is not null || (gameComplete && !Board.askedOnce)) yield return StartRoutine(Board.afterMove(countMove: false));
    }

    /// <summary>The first candy not dealt yet that makes no line on the cell, else the first one; none when all are dealt.</summary>
    /// <param name="matchedCandy">The places in the list of those already dealt.</param>
    internal SceneObject? GetCandyForBlock(BlockManager b, List<SceneObject> Candies, List<int> matchedCandy)
    {
        var first = -1;
        for (var i = 0; i < Candies.Count; i++)
        {
            if (matchedCandy.Contains(i)) continue;
            if (first < 0) first = i;
            if (MakesLine(b, Candies[i].Name)) continue;
            first = i;
            break;
        }

        if (first < 0) return null;
        matchedCandy.Add(first);
        return Candies[first];
    }

    private bool MakesLine(BlockManager cell, string name)
    {
        return Both(-1, 0, -2, 0) || Both(1, 0, 2, 0) || Both(0, -1, 0, -2) || Both(0, 1, 0, 2)
            || Both(-1, 0, 1, 0) || Both(0, -1, 0, 1);

        bool Both(int down, int right, int otherDown, int otherRight) => Has(down, right) && Has(otherDown, otherRight);

        bool Has(int down, int right) =>
            Grid.CellAt(cell._RowID + down, cell._ColumnID + right) is { } other && CellCode.IsMatchable(other._BlockType)
            && other._Candy != null && other._Candy.Name == name;
    }

    private (List<BlockManager> Cells, List<SceneObject> Candies) FindShuffled()
    {
        var cells = Grid.CellsWhere(cell => cell.IsPlayable && cell._Candy != null
            && cell._Candy.Kind() is ObjectKind.Candy or ObjectKind.Ghost);
        return (cells, cells.ConvertAll(cell => cell._Candy!));
    }

    /// <summary>Takes three candies of one colour, or three ghosts, and the cells where they make a move, out of the lists.</summary>
    private (List<BlockManager> Cells, List<SceneObject> Candies)? PickSureMove(List<BlockManager> cells, List<SceneObject> candies)
    {
        var plain = candies.Where(candy => candy.IsKind(ObjectKind.Candy)).GroupBy(candy => candy.Colour())
            .Where(group => group.Count() >= 3).OrderBy(group => group.Key).FirstOrDefault();
        var picked = (plain ?? candies.Where(candy => candy.IsKind(ObjectKind.Ghost))).Take(3).ToList();
        if (picked.Count < 3) return null;
        ShuffleGenericList(cells);
        var places = MatchIndicator.instance!.findBlockPlace(cells);
        if (places.Count < 3) return null;
        cells.RemoveAll(places.Contains);
        candies.RemoveAll(picked.Contains);
        return (places, picked);
    }

    private IEnumerator<Wait> LayAnew(List<BlockManager> moveCells, List<SceneObject> moveCandies, List<BlockManager> cells,
        List<SceneObject> candies, SceneObject? notice)
    {
        ShuffleGenericList(candies);
        ShuffleGenericList(cells);
        yield return StartRoutine(Gather(moveCandies, candies));
        StartClip(GamePlaySounds.instance.ShuffleClip);
        yield return StartRoutine(Deal(moveCells, moveCandies, cells, candies));
        if (notice != null)
        {
            Tween.ScaleTo(notice, new TweenArgs { X = 0, Y = 0, Time = 0.3f, Ease = Ease.InSine });
            yield return Wait.Seconds(0.3f);
        }

        yield return Wait.Seconds(Board.BlockMoveTime);
        yield return StartRoutine(Board.CheckMatchingAutoUpdatedBlocks(true));
    }

    private IEnumerator<Wait> Gather(List<SceneObject> first, List<SceneObject> others)
    {
        var centre = (Grid[0, 0]._Block.LocalPosition + Grid.Last._Block.LocalPosition) / 2;
        foreach (var candy in first) Board.MoveObjectToPosition(candy, centre);
        for (var i = 0; i < Math.Max(others.Count, GatheringFrames); i++)
        {
            if (i < others.Count) Board.MoveObjectToPosition(others[i], centre);
            yield return Wait.Frame;
        }
    }

    private IEnumerator<Wait> Deal(List<BlockManager> moveCells, List<SceneObject> moveCandies, List<BlockManager> cells,
        List<SceneObject> candies)
    {
        for (var i = 0; i < moveCells.Count; i++)
        {
            DealTo(moveCells[i], moveCandies[i]);
            yield return Wait.Frame;
        }

        List<int> dealt = [];
        for (var i = 0; i < cells.Count; i++)
        {
            if (GetCandyForBlock(cells[i], candies, dealt) is { } candy) DealTo(cells[i], candy);
            if (i % DealtInAFrame == 0) yield return Wait.Frame;
        }
    }

    private void DealTo(BlockManager cell, SceneObject candy)
    {
        Board.MoveObjectToPosition(candy, cell, Board.BlockMoveTime);
        cell._Candy = candy;
        affectedBlockTemp.AddOnce(cell);
    }

    /// <summary>Says that no move is left: in English with a drawn word, in other languages with a written one.</summary>
    private SceneObject? ShowShuffleNotice()
    {
        var notice = LocaleManager.instance.IsEnglish ? ShowWord("moves") : WriteShuffleNotice();
        if (notice == null) return null;
        Tween.ScaleFrom(notice, new TweenArgs { X = 0, Y = 0, Time = 0.8f, Ease = Ease.OutElastic });
        ParticleSpawner.ParticlePool.Spawn("Texts", position: notice.Position);
        ParticleSpawner.ParticlePool.Spawn("delicious", position: notice.Position);
        return notice;
    }

    private static SceneObject? WriteShuffleNotice()
    {
        var notice = Templates.Load("Prefabs/GamePlay/noPossibleMoveText")?.Spawn(GameProcess.instance!.gameBoard);
        if (notice != null) notice.LocalPosition = new Vector3(0, 0, -600);
        return notice;
    }
}
