using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The winding path in the window <see cref="MapProgress"/>: its pieces lie one above the other, and each stands for
/// forty levels.
/// </summary>
/// <param name="container">Holds the pieces "map-1" and so on, and the start of the path, "map-0".</param>
internal sealed class ProgressPath(SceneObject container)
{
    private const int LevelsOnPiece = UserProfile.LevelsPerEpisode,
        StarsOnPiece = 3 * LevelsOnPiece;

    /// <summary>The template has so many pieces. All others are copies of them: piece 11 looks like piece 1.</summary>
    private const int DrawnPieces = 10;

    /// <summary>Room above the path for the marker of a player who is at its end.</summary>
    private const float MarkerHeight = 90;

    /// <summary>How many pieces the path needs.</summary>
    private static int PieceCount => PieceNumberFor(UserProfile.TotalLevels);

    /// <summary>1 for level 40, and 2 for level 41.</summary>
    private static int PieceNumberFor(int level) => (level + LevelsOnPiece - 1) / LevelsOnPiece;

    private static string NameOfPiece(int number) => $"map-{number}";

    private SceneObject? FindPiece(int number) => container.Find(NameOfPiece(number));

    private SceneObject? FindPieceWith(int level) => FindPiece(PieceNumberFor(level));

    // ---- Building it ----

    /// <summary>Makes the pieces that are missing, and puts all of them on top of each other.</summary>
    public void BuildPieces()
    {
        var height = container.Require("map-0").Rect!.Size.Y;
        for (var number = 1; number <= PieceCount; number++)
        {
            var piece = FindPiece(number);
            if (piece == null)
                piece = CopyPiece(number);
            Place(piece, height, hasNext: number < PieceCount);
            height += piece.Rect!.Size.Y;
        }

        for (var number = PieceCount + 1; number <= DrawnPieces; number++)
            container.ShowPart(NameOfPiece(number), false);

        height += MarkerHeight;
        foreach (var part in new[] { container, container.Parent! })
            part.Rect!.SetSize(part.Rect.Size with { Y = height });
    }

    private SceneObject CopyPiece(int number)
    {
        var numberOfModel = (number - 1) % DrawnPieces + 1;
        var piece = container.Require(NameOfPiece(numberOfModel)).Copy(container);
        piece.Name = NameOfPiece(number);
        piece.LocalScale = Vector3.One;
        var firstLevelBehind = number * LevelsOnPiece + 1;
        piece.Require("img-map-path/Text").Require<TextView>().Text = firstLevelBehind.ToString(
            CultureInfo.InvariantCulture
        );
        return piece;
    }

    private static void Place(SceneObject piece, float height, bool hasNext)
    {
        piece.SetActive(true);
        piece.AnchoredPosition = new Vector2(0, height);
        // Each hides the foot of the next one.
        piece.SiblingIndex = 0;
        // The stone at the upper end bears the first level of the next piece.
        piece.ShowPart("img-map-path/stone", hasNext);
        piece.ShowPart("img-map-path/Text", hasNext);
    }

    // ---- What the player has reached ----

    /// <summary>Writes on each piece how many of its stars the player has.</summary>
    public void ShowStars()
    {
        var stars = LevelRecords.Road.ToLookup(record => PieceNumberFor(record.LevelNo), record => record.LevelStar);
        for (var number = 1; number <= PieceCount; number++)
        {
            var label = container.Require(NameOfPiece(number)).Require("map/star/Text").Require<TextView>();
            label.Text = string.Create(CultureInfo.InvariantCulture, $"{stars[number].Sum()}/{StarsOnPiece}");
        }
    }

    /// <summary>
    /// Colours the way that the player has come: whole pieces, and a part of the one on which they are.
    /// </summary>
    public void FillUpTo(int level)
    {
        var newest = PieceNumberFor(level);
        for (var number = 1; number <= newest; number++)
        {
            if (FindPiece(number) is not { } piece)
                continue;
            var filledWay = piece.Require("img-map-path/img-path/img-path-enable").Require<ImageView>();
            filledWay.FillAmount = number < newest ? 1 : ShareOf(level);
        }
    }

    // ---- Where a level lies ----

    /// <summary>How far a level lies on its piece: 0.25 for level 10, and 1 for level 40.</summary>
    public static float ShareOf(int level)
    {
        var levelsBefore = LevelsOnPiece * (PieceNumberFor(level) - 1);
        return (level - levelsBefore) / (float)LevelsOnPiece;
    }

    /// <summary>A level's place on the curve in the middle of the way, for friends; null if no piece has it.</summary>
    public Vector3? PointOnCurve(int level) => CurveOf(level) is { } curve ? curve.GetPoint(ShareOf(level)) : null;

    /// <summary>
    /// The player's own place. It is as high as the edge of the way that is filled, which rises evenly, while the curve
    /// does not.
    /// </summary>
    public Vector3? PointOnFilledEdge(int level)
    {
        if (CurveOf(level) is not { } curve)
            return null;
        var foot = curve.GetPoint(0).Y;
        var top = curve.GetPoint(1).Y;
        return curve.GetPoint(ShareOf(level)) with { Y = foot + ShareOf(level) * (top - foot) };
    }

    private BezierSpline? CurveOf(int level) =>
        level > 0 && FindPieceWith(level) is { ActiveSelf: true } piece
            ? piece.Require("img-map-path").Require<BezierSpline>()
            : null;

    /// <summary>How high above the foot of the path a level lies; null if no piece has it.</summary>
    public float? HeightOf(int level) =>
        FindPieceWith(level) is { } piece ? piece.AnchoredPosition.Y + ShareOf(level) * piece.Rect!.Size.Y : null;
}
