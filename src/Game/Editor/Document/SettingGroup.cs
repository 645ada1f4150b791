namespace Pelloria.Game;

/// <summary>
/// Settings of a level that belong together, such as those of one cone. Like those of <see cref="EditorLevel"/> they
/// are public fields, and numbers are the texts that were typed. <see cref="SettingFields"/> finds these fields, to
/// compare them and to fill in those that were emptied.
/// </summary>
public abstract class SettingGroup;
