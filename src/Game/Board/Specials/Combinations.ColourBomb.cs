using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>What a colour bomb does when it is swapped with a plain sweet or with another colour bomb.</summary>
public sealed partial class Combinations
{
    /// <summary>
    /// Clears all sweets of the partner's colour. A bomb with a colour of its own clears that one first. The partner
    /// may complete a match as well, which is looked for afterwards.
    /// </summary>
    private IEnumerator<Wait> BombWithSweet(Swap swap)
    {
        const int pointsPerSweet = 50;
        swap.Keep();
        Board.Goals.Count(OrderId.ColourBomb);
        var bombCell = swap.CellOf(PieceKind.ColourBomb);
        var bomb = bombCell.Piece!;
        var from = bomb.Position - Vector3.UnitZ;
        Defuse(bomb);
        ShowOpened(bomb);
        var partnerName = PieceNames.SweetName(swap.Other(bombCell).Piece!.Colour());
        var clearsOwnColour = HasOwnColour(bomb) && bomb.Name != partnerName;

        StartRoutine(Board.Spotlight.DimForColourBomb());
        if (clearsOwnColour)
            NoteOwnColour();
        var first = Board.Blasts.TakeNamed(clearsOwnColour ? bomb.Name : partnerName);
        var second = clearsOwnColour ? Board.Blasts.TakeNamed(partnerName) : Blasts.ColourTargets.None;
        // The bomb goes with the first colour.
        var firstSweets = Without(first.ToClear, bombCell);
        first = first with { ToClear = [bombCell, .. firstSweets] };
        SpotlightOn([.. first.ToClear, .. second.ToClear], Board.HoneyJars.HoneyJarsOnBoard, Board.Cages.CagesOnBoard);

        yield return StartRoutine(SendTrails(firstSweets, from, OverPiece));
        if (!clearsOwnColour)
            Board.Spotlight.LightUp();
        AddPoints(pointsPerSweet * firstSweets.Count);
        yield return StartRoutine(BurstTargets(bombCell, first, bySwipe: true));

        if (clearsOwnColour)
        {
            yield return StartRoutine(SendTrails(Without(second.ToClear, bombCell), from, OverCell));
            Board.Spotlight.LightUp();
            yield return StartRoutine(BurstTargets(bombCell, second, bySwipe: false));
        }

        Board.RemoveCountBadges();
    }

    /// <summary>
    /// The trails have landed: hits their cells, covered ones too, and clears the sweets that are free.
    /// </summary>
    private IEnumerator<Wait> BurstTargets(Cell bomb, Blasts.ColourTargets targets, bool bySwipe)
    {
        Board.Blasts.HitAll(targets.ToHit);
        StartRoutine(Board.SleepingSweets.FollowBlast(bomb, targets.ToClear));
        return Blast(targets.ToClear, bySwipe);
    }

    /// <summary>Clears nearly everything and hits every cover once.</summary>
    private IEnumerator<Wait> BombWithBomb(Swap swap)
    {
        Board.Goals.Count(OrderId.ColourBombWithColourBomb);
        BeginCombination(swap, score: 15000);
        isBombWithBomb = true;
        Board.Goals.Count(OrderId.ColourBomb, 2);
        foreach (var cell in swap.Cells)
        {
            Board.Sweets.CountCleared(cell, increase: false);
            Board.Sweets.CountLanded(cell);
        }

        Board.HitAndQueue([swap.Target], HitCause.Combination);
        foreach (var cell in swap.Cells)
            if (cell.Piece != null)
                HideBomb(cell.Piece);
        StartRoutine(MeetInTheMiddle(swap.Target));
        yield return Wait.Seconds(1.1f);

        StartRoutine(Board.Spotlight.DimDeeply(2));
        List<Cell> cleared = [];
        foreach (var cell in Grid)
        {
            if (cell.IsPlayable && (cell.Piece == null || Trait.ClearedByTwoBombs.Has(cell.Piece.Kind())))
                cleared.Add(cell);
            Board.HitCell(cell);
        }

        Board.HitAndQueue(cleared, HitCause.Combination);
        yield return Wait.Seconds(0.3f);
        yield return StartRoutine(Board.ClearQueuedCells());
        Board.RemoveCountBadges();
    }

    private static void HideBomb(SceneObject bomb)
    {
        bomb.Require<SpriteView>().Enabled = false;
        var sparkle = bomb.Get<ColourBombSparkle>();
        if (sparkle != null)
            sparkle.Enabled = false;
    }

    /// <summary>Two colour bombs meet in the middle of the board.</summary>
    private IEnumerator<Wait> MeetInTheMiddle(Cell cell)
    {
        StartClip(BoardClips.Instance.TwoColourBombs);
        var (first, last) = (Grid[0, 0].Tile.Position, Grid.Last.Tile.Position);
        var middle = ((first + last) / 2) with { Z = 0 };
        var light = ParticleSpawner.ParticlePool.Spawn("5-matchobject", position: cell.Tile.Position - Vector3.UnitZ);
        if (light != null)
            light.DoMove(middle, 0.4f).SetEase(Ease.OutSine);
        yield return Wait.Seconds(0.95f);
        ParticleSpawner.ParticlePool.Spawn(
            "rainbow+rainbow",
            position: (light != null ? light.Position : middle) - Vector3.UnitZ
        );
    }

    // ---- The bomb ----

    private static void ShowOpened(SceneObject bomb)
    {
        var blast = bomb.Find(Specials.BombBlast);
        if (blast != null)
            blast.SetActive(true);
        bomb.Require<SpriteView>().Enabled = false;
    }

    /// <summary>From now on the bomb is cleared like a plain sweet, and matches with those of its colour.</summary>
    private static void Defuse(SceneObject bomb)
    {
        bomb.SetKind(PieceKind.Sweet);
        bomb.Name = bomb.PlainName();
    }

    /// <summary>
    /// The usual bomb has no colour, and takes that of its partner. A bomb with another picture takes its own, too.
    /// </summary>
    private static bool HasOwnColour(SceneObject bomb) =>
        bomb.Require<BoardSprite>().CurrentSprite.Name != Specials.ColourlessBomb;

    private static void NoteOwnColour() => Settings.SetInt("RainbowUsedChangedSprite", 1);

    private static List<Cell> Without(List<Cell> cells, Cell cell) => cells.FindAll(other => other != cell);
}
