using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Turns sweets into things and back. A thing is the same scene object as the sweet that it was: it only gets another
/// kind, a picture, and parts of its own.
/// </summary>
public partial class Board
{
    // ---- Names of the parts that hold the numbers of a piece. Written boards use them, too, so they stay ----

    /// <summary>
    /// Hidden: how many sweets a jar or another collector still needs. Falls as soon as a sweet is cleared
    /// (<see cref="CollectorShare"/>). Mines and gift boxes keep their hits here.
    /// </summary>
    internal const string NeedPart = "hide";

    /// <summary>
    /// Seen: what a thing still needs or holds. On a collector it follows <see cref="NeedPart"/>, when a small copy of the
    /// sweet has landed.
    /// </summary>
    internal const string CountPart = "main";

    /// <summary>How many hits a thing still takes. Hidden, except on popsicles. Power breakers count up here.</summary>
    internal const string HealthPart = "health";

    /// <summary>Seen: a label such as the "+5" of extra moves, and the number of some collectors.</summary>
    internal const string LabelPart = "counter";

    /// <summary>The picture under <see cref="LabelPart"/>.</summary>
    internal const string LabelGroundPart = "extraMove";

    /// <summary>Where most things show their number: in the lower right corner of the cell.</summary>
    internal static readonly Vector3 CountCorner = new(0.22f, -0.22f, 0);

    // ---- Adding and showing ----

    /// <summary>Shows a template instead of the sweet's own picture.</summary>
    /// <param name="name">Of the new part, by which the thing finds it later.</param>
    internal static SceneObject? ReplacePicture(SceneObject piece, string template, string name, Vector3 place)
    {
        ShowPicture(piece, isShown: false);
        return AddPart(piece, template, name, place);
    }

    /// <summary>A thing that has done its part is a plain sweet of its colour.</summary>
    internal void TurnIntoSweet(SceneObject piece)
    {
        piece.SetKind(PieceKind.Sweet);
        PieceLook.SetPieceColour(piece, piece.Colour());
        ShowPicture(piece);
    }

    /// <param name="name">By which the part is found later.</param>
    /// <param name="place">None leaves the part where its template has it.</param>
    internal static SceneObject? AddPart(SceneObject piece, string template, string name, Vector3? place)
    {
        var part = Templates.Load(template)?.Spawn(piece);
        if (part == null)
            return null;
        part.Name = name;
        if (place is { } at)
            part.LocalPosition = at;
        return part;
    }

    /// <summary>
    /// Shows or hides the picture of a piece. Its parts stay as they are: some things are drawn by these alone.
    /// </summary>
    internal static void ShowPicture(SceneObject piece, bool isShown = true)
    {
        var picture = piece.Get<SpriteView>();
        if (picture != null)
            picture.Enabled = isShown;
    }

    internal static void SetPicture(SceneObject? owner, string picture)
    {
        var sprite = owner == null ? null : owner.Get<BoardSprite>();
        if (sprite != null)
            sprite.SetSprite(picture);
    }

    /// <summary>Starts an animation of a part, if the thing has that part.</summary>
    /// <param name="name">The trigger that the part's animator knows.</param>
    internal static void TriggerAnimation(SceneObject? owner, string child, string name)
    {
        var found = owner == null ? null : owner.Find(child);
        var animator = found == null ? null : found.Get<StateAnimator>();
        if (animator != null)
            animator.SetTrigger(name);
    }

    /// <summary>A number as the names of parts, pictures and templates have it.</summary>
    internal static string FormatNumber(int number) => number.ToString(CultureInfo.InvariantCulture);
}
