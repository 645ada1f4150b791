using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows the text on a button that leads to the maker's other games.</summary>
public sealed class OtherGamesLabel : LocaleText { }
