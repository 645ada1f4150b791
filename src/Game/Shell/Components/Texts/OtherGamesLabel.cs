using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the text on a button that leads to the maker's other games. It adds nothing to its base:
/// templates use the name.
/// </summary>
public sealed class OtherGamesLabel : LocaleText { }
