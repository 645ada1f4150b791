/*
 * Ties the kind of a place to the code that treats it in a way of its own. PlaceChoice takes these
 * names as keys for its terms and in its lists, while Place and PlaceFinish compare Kind with them
 * to decide about things in the core, empty rooms and keys. Being constants, they can stand in
 * patterns such as those in Place.NeedsThing. Their values must differ: a repeated one would
 * silently replace an entry of PlaceChoice.Kinds.
 */
namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// The names of all kinds of places. The plan has them, and so have the comments at the head of levels: they must stay.
/// <see cref="Places"/> shows what each looks like.
/// </summary>
internal static class PlaceKind
{
    internal const string Floor = "floor";
    internal const string Slope = "slope";
    internal const string Cave = "cave";
    internal const string Caves = "caves";
    internal const string Hourglass = "hourglass";
    internal const string Comb = "comb";
    internal const string Hedge = "hedge";
    internal const string Onion = "onion";
    internal const string Cell = "cell";
    internal const string Cells = "cells";
    internal const string Nook = "nook";
    internal const string Well = "well";
    internal const string Storeys = "storeys";
    internal const string Crossing = "crossing";
    internal const string Stairs = "stairs";
    internal const string Islands = "islands";
    internal const string Neck = "neck";
    internal const string Fence = "fence";
    internal const string Folds = "folds";
    internal const string Bakery = "bakery";
    internal const string Shafts = "shafts";
    internal const string Giant = "giant";
    internal const string Press = "press";
    internal const string Shelves = "shelves";
    internal const string Spout = "spout";
    internal const string Slide = "slide";
    internal const string Gate = "gate";
    internal const string Tubes = "tubes";
    internal const string Chimneys = "chimneys";
    internal const string Fountain = "fountain";
    internal const string Ferry = "ferry";
    internal const string Lifts = "lifts";
    internal const string Carousel = "carousel";
    internal const string Clockwork = "clockwork";
    internal const string Fair = "fair";
    internal const string Sorting = "sorting";
    internal const string Factory = "factory";
    internal const string Mill = "mill";
    internal const string Canal = "canal";
    internal const string Vaults = "vaults";
    internal const string Paddock = "paddock";
    internal const string Organ = "organ";
    /// <summary>
    /// PlaceFinish empties the rooms of other kinds but leaves these as they are. PlaceChoice.Kinds
    /// has no entry for it, so ChooseKind returns it only through the Places of a thing in the
    /// level.
    /// </summary>
    internal const string Balloons = "balloons";
}
