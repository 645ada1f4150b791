namespace Pelloria.Game;

// Tables name fields of a level in this way: ("Author", level => ref level.Author). Whoever goes through the table can
// read a field, or set it: textOf(level) = "Ann".

/// <summary>A field of a level with a text.</summary>
internal delegate ref string TextRef(EditorLevel level);

/// <summary>A field of a level that switches something on.</summary>
internal delegate ref bool FlagRef(EditorLevel level);

/// <summary>A field with a text of one of the level's objects, such as the row of a cone.</summary>
internal delegate ref string TextRef<T>(T owner);
