using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// How a sweet becomes a thing. It stays the same scene object: its kind stands in its tag, markers behind its name, its
/// numbers in texts below it. The maker of each thing stands in the thing's file.
/// </summary>
public partial class Board
{
    /// <summary>Given for a count that the level's lists decide.</summary>
    public const string CountFromLevel = "-1";

    internal const string DefaultCount = "5", Total = "total";

    /// <summary>Gives the sweet its colour; 0 is any colour of the level.</summary>
    private void Recolour(SceneObject piece, int colour) => ExchangeColour(piece, colour == 0 ? AnyLevelColour() : colour, false);

    /// <summary>A thing that has done its part is a plain sweet of its colour.</summary>
    private void BecomeSweet(SceneObject piece)
    {
        piece.SetKind(PieceKind.Sweet);
        ExchangeColour(piece, piece.Colour(), true);
        ShowOwnPicture(piece, true);
    }

    /// <summary>Shows a template instead of the sweet's own picture.</summary>
    internal static SceneObject? Dress(SceneObject piece, string template, string name, Vector3 place)
    {
        ShowOwnPicture(piece, false);
        return AddPart(piece, template, name, place);
    }

    /// <summary>Things that have no colour of their own count as the level's first.</summary>
    internal static string NameOfFirstColour(string marker) =>
        PieceNames.SweetName(Board.Instance!.ColourBag.Colours is [var first, ..] ? first : 1) + marker;

    internal static string Digits(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>The "+N" of things that count as the first colour.</summary>
    internal static void SetBadgeOutline(SceneObject piece)
    {
        if (piece.TextOf(CountBadge) is var badge && badge != null) badge.OutlineColor = CellMaker.BadgeOutline(1);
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

    internal static readonly Vector3 CountCorner = new(0.22f, -0.22f, 0);

    /// <summary>What an object counts down from.</summary>
    /// <param name="fromTop">Its id among what enters from the top; none for one that stands on the board already.</param>
    /// <param name="given"><see cref="CountFromLevel"/> takes the next of the level's list.</param>
    private string StartCount(int? fromTop, string given, List<int> ofLevel, string usual = DefaultCount)
    {
        if (fromTop is { } id) return FromTop.NextCount(id)?.ToString(CultureInfo.InvariantCulture) ?? usual;
        if (given != CountFromLevel) return given;
        return TakeFirst(ofLevel)?.ToString(CultureInfo.InvariantCulture) ?? usual;
    }

    /// <summary>
    /// The count of the next object of an id. Counts joined by "/" are used up one by one, but the last one stays.
    /// </summary>
    internal static int? NextCountFromTop(List<int> ids, List<string> counts, int id)
    {
        var at = ids.IndexOf(id);
        if (at < 0 || at >= counts.Count) return null;
        var next = FirstInterval(counts[at]);
        counts[at] = WithoutFirstInterval(counts[at]);
        return next > 0 ? next : null;
    }

    internal static int? TakeFirst(List<int> list)
    {
        if (list.Count == 0) return null;
        var first = list[0];
        list.RemoveAt(0);
        return first;
    }

    /// <summary>The special hidden in an object: what the level lays down for it, or one drawn by weight.</summary>
    /// <param name="kinds">How many there are to choose from without a list.</param>
    internal static int HiddenSpecial(List<int> laidDown, List<int> powers, List<float> weights, int kinds) =>
        TakeFirst(laidDown) ?? PickWeighted(powers, weights) ?? Chance.Range(1, kinds + 1);
}
