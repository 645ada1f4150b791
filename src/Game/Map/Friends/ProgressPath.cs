using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The winding path in the window <see cref="MapProgress"/>. Each of its pieces stands for one episode. The template
/// has ten of them; later episodes get copies.
/// </summary>
/// <param name="container">Holds the pieces "map-1", "map-2" and so on, and below them "map-0", the start.</param>
internal sealed class ProgressPath(SceneObject container, int levelsPerEpisode)
{
    private const int DrawnPieces = 10;

    /// <summary>Room above the path for the marker of a player who is at its end.</summary>
    private const float MarkerHeight = 90;

    /// <summary>How many pieces the path needs. The last episode may have fewer levels than the others.</summary>
    private int PieceCount => PieceNumberOf(UserProfile.TotalLevels);

    // ---- The pieces ----

    /// <summary>Makes the pieces that are missing, and puts all of them on top of each other.</summary>
    public void BuildPieces()
    {
        for (var piece = DrawnPieces + 1; piece <= PieceCount; piece++)
            if (FindPiece(piece) == null)
                AddPiece(piece);
        StackPieces();
    }

    private void StackPieces()
    {
        var height = container.Require("map-0").Rect!.Size.Y;
        for (var number = 1; number <= Math.Max(PieceCount, DrawnPieces); number++)
        {
            var piece = FindPiece(number)!;
            var isNeeded = number <= PieceCount;
            piece.SetActive(isNeeded);
            // Each hides the foot of the next one.
            piece.SiblingIndex = 0;
            piece.AnchoredPosition = new Vector2(0, height);
            if (isNeeded)
                height += piece.Rect!.Size.Y;
            // The stone at the upper end bears the first level of the next piece.
            var hasNext = number < PieceCount;
            piece.ShowPart("img-map-path/stone", hasNext);
            piece.ShowPart("img-map-path/Text", hasNext);
        }

        height += MarkerHeight;
        foreach (var part in new[] { container, container.Parent! })
            part.Rect!.SetSize(part.Rect.Size with { Y = height });
    }

    private void AddPiece(int episode)
    {
        var drawn = FindPiece((episode - 1) % DrawnPieces + 1)!;
        var piece = drawn.Copy(container);
        piece.Name = $"map-{episode}";
        piece.LocalScale = Vector3.One;
        var firstLevelBehind = episode * levelsPerEpisode + 1;
        piece.Require("img-map-path/Text").Require<TextView>().Text = firstLevelBehind.ToString(
            CultureInfo.InvariantCulture
        );
    }

    private SceneObject? FindPiece(int number) => container.Find($"map-{number}");

    /// <summary>With forty levels on each piece, 1 for level 40 and 2 for level 41.</summary>
    private int PieceNumberOf(int level) => (level + levelsPerEpisode - 1) / levelsPerEpisode;

    /// <summary>Writes on each piece how many of its stars the player has.</summary>
    public void ShowStars()
    {
        var stars = new int[PieceCount + 1];
        foreach (var record in LevelRecords.Road)
            if (PieceNumberOf(record.LevelNo) is > 0 and var piece && piece <= PieceCount)
                stars[piece] += record.LevelStar;
        for (var piece = 1; piece <= PieceCount; piece++)
            FindPiece(piece)!.Require("map/star/Text").Require<TextView>().Text = string.Create(
                CultureInfo.InvariantCulture,
                $"{stars[piece]}/{3 * levelsPerEpisode}"
            );
    }

    /// <summary>
    /// Colours the way that the player has come: whole pieces, and a part of the one on which they are.
    /// </summary>
    public void FillUpTo(int level)
    {
        var newest = PieceNumberOf(level);
        for (var number = 1; number <= newest; number++)
        {
            if (FindPiece(number) is not { } piece)
                continue;
            var filledWay = piece.Require("img-map-path/img-path/img-path-enable").Require<ImageView>();
            filledWay.FillAmount = number < newest ? 1 : ShareOf(level);
        }
    }

    // ---- Where a level lies ----

    /// <summary>How far a level lies on its piece: with forty levels, 0.25 for level 10 and 1 for level 40.</summary>
    public float ShareOf(int level)
    {
        var levelsBefore = levelsPerEpisode * (PieceNumberOf(level) - 1);
        return (level - levelsBefore) / (float)levelsPerEpisode;
    }

    /// <summary>A level's place on the curve in the middle of the way; null if no piece has it.</summary>
    public Vector3? PlaceOf(int level) => CurveOf(level) is { } curve ? curve.GetPoint(ShareOf(level)) : null;

    /// <summary>
    /// Like <see cref="PlaceOf"/>, but as high as the edge of the way that is filled, which rises evenly.
    /// </summary>
    public Vector3? PlaceOnFilledEdge(int level)
    {
        if (CurveOf(level) is not { } curve)
            return null;
        var foot = curve.GetPoint(0).Y;
        var top = curve.GetPoint(1).Y;
        return curve.GetPoint(ShareOf(level)) with { Y = foot + ShareOf(level) * (top - foot) };
    }

    private BezierSpline? CurveOf(int level) =>
        level > 0 && FindPiece(PieceNumberOf(level)) is { ActiveSelf: true } piece
            ? piece.Require("img-map-path").Require<BezierSpline>()
            : null;

    /// <summary>How high above the foot of the path a level lies; null if no piece has it.</summary>
    public float? HeightOf(int level) =>
        FindPiece(PieceNumberOf(level)) is { } piece
            ? piece.AnchoredPosition.Y + ShareOf(level) * piece.Rect!.Size.Y
            : null;
}
