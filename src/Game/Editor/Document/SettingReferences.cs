namespace Pelloria.Game;

// Tables name settings of a level in this way: (..., level => ref level.Author). Whoever goes through the table can
// read and set them.

/// <summary>Leads to a text of a level.</summary>
internal delegate ref string TextOf(EditorLevel level);

/// <summary>Leads to a switch of a level.</summary>
internal delegate ref bool FlagOf(EditorLevel level);

/// <summary>Leads to a text of one of the level's objects, such as the row of a cone.</summary>
internal delegate ref string TextIn<T>(T owner);
