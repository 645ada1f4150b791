using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The badge of a sweet: a hidden number, such as "+2", which makes it count for several. The orders of the level and
/// what collects sweets ask for it. Only doughnuts have one above 0.
/// </summary>
internal static class SweetBadge
{
    /// <summary>The parts of a piece that are the badge: its number, and the picture under it.</summary>
    internal const string Part = "candyCount";

    private const string Picture = "badge";

    /// <summary>What a hidden badge says.</summary>
    private const string Nothing = "+0";

    /// <summary>Of the sweets of colours 1 to 7.</summary>
    private static readonly Color[] Outlines =
    [
        Color.Parse("#095177"), Color.Parse("#852811"), Color.Parse("#802d11"), Color.Parse("#563d07"),
        Color.Parse("#035e03"), Color.Parse("#7c0e11"), Color.Parse("#76104b"),
    ];

    internal static Color OutlineOf(int colour) => Outlines[colour - 1];

    /// <summary>Pretzels and other things without a colour of their own have the outline of colour 1.</summary>
    internal static void OutlineColourless(SceneObject piece)
    {
        var badge = piece.FindText(Part);
        if (badge != null)
            badge.OutlineColor = OutlineOf(1);
    }

    // ---- What it says ----

    /// <summary>Whether a piece has a badge. Each sweet gets one as it comes onto the board.</summary>
    internal static bool HasPart(SceneObject piece) => piece.Find(Part) != null;

    /// <summary>
    /// How many sweets a piece counts for: one, and what its badge adds. A doughnut does not count itself.
    /// </summary>
    internal static int UnitsOf(SceneObject piece)
    {
        var own = piece.IsKind(PieceKind.Doughnut) ? 0 : 1;
        return own + ExtraOf(piece);
    }

    /// <summary>What the badge adds: 2 for "+2".</summary>
    internal static int ExtraOf(SceneObject piece) => piece.GetNumber(Part) ?? 0;

    // ---- Adding and removing ----

    /// <summary>Gives a piece a hidden badge, or hides the one that it has.</summary>
    internal static void AddHidden(SceneObject piece)
    {
        var badge = piece.Find(Part);
        if (badge == null)
            badge = Make(piece);
        if (badge == null)
            return;
        badge.SetActive(false);
        if (badge.Get<TextView>() is not { } text)
            return;
        text.Text = Nothing;
        if (piece.Colour() is > 0 and var colour)
            text.OutlineColor = OutlineOf(colour);
    }

    private static SceneObject? Make(SceneObject piece)
    {
        var badge = Templates.Load("Prefabs/GamePlay/EasyFontContainer2")?.Spawn(piece, active: false);
        if (badge == null)
            return null;
        badge.Name = Part;
        badge.LocalScale = new Vector3(0.4f, 0.4f, 1);
        // In the lower right corner, in front of the sweet.
        badge.LocalPosition = new Vector3(0.25f, -0.2f, -0.02f);
        return badge;
    }

    internal static void Remove(SceneObject? piece)
    {
        if (piece == null)
            return;
        piece.ShowPart(Picture, false);
        var badge = piece.Find(Part);
        if (badge == null)
            return;
        if (badge.Get<TextView>() is { } text)
            text.Text = Nothing;
        badge.SetActive(false);
    }

    /// <summary>
    /// Sets the badges of all pieces but doughnuts back to 0. Sweets that were hidden as they flew into a match, and
    /// were not cleared after all, are seen again.
    /// </summary>
    internal static void RemoveAllAndShowSweets(Grid grid)
    {
        foreach (var cell in grid)
        {
            if (!cell.IsPlayable || cell.Piece == null || !Trait.HasBadge.Has(cell.Piece.Kind()))
                continue;
            Remove(cell.Piece);
            // Pretzels and ghosts are drawn by their children.
            if (cell.Piece.Kind() is PieceKind.Sweet or PieceKind.WaterDrop)
                ShowPicture(cell.Piece);
        }
    }
}
