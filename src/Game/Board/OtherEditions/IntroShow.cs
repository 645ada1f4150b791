using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The end of the introductory level. Ten sweets burst outwards, and are drawn into the piece in the middle, which
/// breaks. A portal opens, the three stars fly into it, and the player finds them on the map. This edition has no such
/// level, see <see cref="Introduction"/>.
/// </summary>
/// <remarks>Its steps are routines of their own: if one fails, the result is recorded all the same.</remarks>
public sealed class IntroShow : PartOfBoard
{
    /// <summary>Row and column of the sweets, in the order in which they burst.</summary>
    private static readonly (int Row, int Column)[] IntroSweets =
    [
        (3, 2),
        (2, 3),
        (0, 2),
        (0, 5),
        (1, 0),
        (3, 0),
        (5, 0),
        (5, 3),
        (4, 5),
        (2, 5),
    ];

    internal IEnumerator<Wait> Run()
    {
        const float pauseBeforeShow = 2;

        var screen = LevelScreen.Instance!;
        GiveBackLife();
        using var hold = screen.Pauses.For("show");
        ClearStage(screen);

        var centre = Grid.CellAt(Grid.RowCount / 2, Grid.ColumnCount / 2);
        if (centre is not null && centre.Piece != null)
        {
            yield return Wait.Seconds(pauseBeforeShow);
            yield return StartRoutine(BurstAndGather(centre));
            yield return StartRoutine(Board.IntroPortal.Open(screen));
        }

        IntroResult.Record(screen.MovesLeft, Board.Score.Points);
        OtherEditionIntroduction.GoToMap();
        Board.SpareSweets.ResetColours();
        LetStarsLandOnMap();
    }

    /// <summary>Every level takes a life as it begins, and gives it back when it is won.</summary>
    private static void GiveBackLife()
    {
        if (LifeController.Instance != null)
            LifeController.Instance.AddLives(1);
    }

    /// <summary>Ends the music, and hides all that belongs to play.</summary>
    private void ClearStage(LevelScreen screen)
    {
        if (screen.StarPanel != null)
            screen.StarPanel.ShowPart("star-3", isShown: true);
        if (screen.Music != null)
            screen.Music.Stop();
        screen.HidePowerPanel();
        screen.HidePauseButton();
        Object.ShowPart("MaskObject", isShown: false);
    }

    private static void LetStarsLandOnMap()
    {
        var map = MapController.Instance;
        if (map != null && IntroductionStars.Instance != null)
            map.Object.Require<IntroductionEnd>().CallLater(nameof(IntroductionEnd.ShowStars), 0.1f);
    }

    // ---- The sweets ----

    private IEnumerator<Wait> BurstAndGather(Cell centre)
    {
        const float gatherTime = 0.6f,
            timeToSeeBlast = 0.1f;
        IntroductionSounds.PlayOnce(sounds => sounds.IceCreamGlow);
        IntroductionSounds.PlayOnce(sounds => sounds.BackgroundMusic);
        List<Cell> cells =
        [
            .. IntroSweets
                .Select(place => Grid.CellAt(place.Row, place.Column))
                .OfType<Cell>()
                .Where(cell => cell.Piece != null && cell != centre),
        ];
        yield return StartRoutine(BurstOutwards(cells, centre));

        var middle = centre.Piece!.Position;
        ParticleSpawner.ParticlePool.Spawn("ice behind", position: middle);
        Gather(cells, centre, middle);
        yield return Wait.Seconds(gatherTime);
        IntroductionSounds.PlayOnce(sounds => sounds.IceBreak);
        ParticleSpawner.ParticlePool.Spawn("ice blast", position: middle with { Z = EffectDepth });
        yield return Wait.Seconds(timeToSeeBlast);
    }

    /// <summary>One sweet after the other grows, and moves away from the middle.</summary>
    private static IEnumerator<Wait> BurstOutwards(List<Cell> cells, Cell centre)
    {
        const float betweenSweets = 0.02f,
            time = 0.5f,
            scale = 2.2f;
        for (var i = 0; i < cells.Count; i++)
        {
            yield return Wait.Seconds(betweenSweets);
            var piece = cells[i].Piece!;
            piece.Position -= new Vector3(0, 0, 0.2f);
            piece.DoScale(new Vector3(scale, scale, 1), time).SetEase(Ease.Linear);
            var outside = piece.Position + AwayFrom(centre, cells[i], i, least: 0.5f, most: 1);
            piece.DoMove(outside, time).SetEase(Ease.Linear);
        }
    }

    /// <summary>All sweets swing out a little more, and are then drawn into the middle.</summary>
    private static void Gather(List<Cell> cells, Cell centre, Vector3 middle)
    {
        const float swingTime = 0.3f,
            returnTime = 0.3f,
            shrinkTime = 0.4f,
            scale = 0.5f;
        for (var i = 0; i < cells.Count; i++)
        {
            var piece = cells[i].Piece!;
            Tween.Stop(piece);
            var outside = piece.Position + AwayFrom(centre, cells[i], i, least: 0.3f, most: 0.7f);
            piece.DoMove(outside, swingTime).SetEase(Ease.Linear);
            piece.DoMove(middle with { Z = piece.Position.Z }, returnTime).SetDelay(swingTime).SetEase(Ease.InExpo);
            piece.DoScale(new Vector3(scale, scale, 1), shrinkTime).SetDelay(swingTime).SetEase(Ease.InBack);
        }
    }

    /// <summary>
    /// Sweets move towards the corner in which they stand. Only the first goes up to the right, and the second down to
    /// the left.
    /// </summary>
    /// <param name="place">0 for the first sweet.</param>
    private static Vector3 AwayFrom(Cell centre, Cell cell, int place, float least, float most)
    {
        var (isRight, isUp) = place switch
        {
            0 => (true, true),
            1 => (false, false),
            _ => (cell.Column > centre.Column, cell.Row <= centre.Row),
        };
        var (aside, upwards) = (Chance.Range(least, most), Chance.Range(least, most));
        return new Vector3(isRight ? aside : -aside, isUp ? upwards : -upwards, 0);
    }
}
