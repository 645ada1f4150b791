using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Helps things to turn a sweet into one of them. The sweet stays the same scene object: its tag tells the new kind,
/// its name gets a marker, and hidden texts below it keep its numbers. What is special about a thing stands in the file
/// of the thing.
/// </summary>
public partial class Board
{
    /// <summary>The count of things for which the level has no number.</summary>
    internal const int DefaultCount = 5;

    /// <summary>Name of the hidden text in which many things remember the count that they began with.</summary>
    internal const string Total = "total";

    /// <summary>Where things show their number: in the lower right corner of the cell.</summary>
    internal static readonly Vector3 CountCorner = new(0.22f, -0.22f, 0);

    /// <summary>Gives the sweet its colour; 0 is any colour of the level.</summary>
    internal void Recolour(SceneObject piece, int colour) =>
        PieceLook.SetColour(piece, colour == 0 ? ColourBag.AnyColour() : colour, isSpare: false);

    /// <summary>A thing that has done its part is a plain sweet of its colour.</summary>
    internal void BecomeSweet(SceneObject piece)
    {
        piece.SetKind(PieceKind.Sweet);
        PieceLook.SetColour(piece, piece.Colour(), isSpare: true);
        ShowOwnPicture(piece, true);
    }

    /// <summary>Shows a template instead of the sweet's own picture.</summary>
    /// <param name="name">Of the new part, by which the thing finds it later.</param>
    internal static SceneObject? Dress(SceneObject piece, string template, string name, Vector3 place)
    {
        ShowOwnPicture(piece, false);
        return AddPart(piece, template, name, place);
    }

    /// <summary>
    /// Things without a colour of their own bear the name of the level's first colour, and match each other by it.
    /// </summary>
    /// <param name="marker">Follows the colour, such as ",pretzel".</param>
    internal static string NameOfFirstColour(string marker) =>
        PieceNames.SweetName(Board.Instance!.ColourBag.Colours is [var first, ..] ? first : 1) + marker;

    internal static string Digits(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>Gives the badge "+N" of such things its outline.</summary>
    internal static void SetBadgeOutline(SceneObject piece)
    {
        if (piece.TextOf(SweetBadge.Part) is var badge && badge != null)
            badge.OutlineColor = SweetBadge.OutlineOf(1);
    }

    /// <summary>A number or word that the object remembers and nobody sees.</summary>
    internal static TextView Remember(SceneObject piece, string name, string text)
    {
        var holder = Templates.Load("Prefabs/GamePlay/TextContainer1")!.Spawn(piece, active: false);
        holder.Name = name;
        var view = holder.Require<TextView>();
        view.Text = text;
        return view;
    }

    internal static TextView Remember(SceneObject piece, string name, int number) =>
        Remember(piece, name, Digits(number));

    /// <summary>
    /// The number from which a new thing counts down. The level has lists of such numbers, and each thing takes the
    /// next one off its list.
    /// </summary>
    /// <param name="fromTopId">For a thing that enters from the top: its <see cref="FromTopId"/>, which has a list of
    /// its own.</param>
    /// <param name="ofPlaced">The list for things that stand on the board as the level begins.</param>
    /// <param name="usual">For a thing whose list is used up.</param>
    internal int StartCount(int? fromTopId, List<int> ofPlaced, int usual = DefaultCount)
    {
        var listed = fromTopId is { } id ? FromTopRules.TakeCount(id) : TakeFirst(ofPlaced);
        return listed ?? usual;
    }

    /// <summary>Takes the first number off the list; none if it is empty.</summary>
    internal static int? TakeFirst(List<int> list)
    {
        if (list.Count == 0)
            return null;
        var first = list[0];
        list.RemoveAt(0);
        return first;
    }

    /// <summary>
    /// The special that is hidden in an object. Those that the level places have theirs in a list, whose first entry is
    /// taken off. For others, and once the list is empty, chance picks one.
    /// </summary>
    /// <param name="usual">Without choices, any of the first so many specials is drawn.</param>
    internal static int HiddenSpecial(List<int> ofPlaced, List<Choice> choices, int usual) =>
        TakeFirst(ofPlaced) ?? Choice.Pick(choices) ?? Chance.Range(1, usual + 1);
}
