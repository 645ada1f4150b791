namespace Pelloria.Game;

/// <summary>A field of a level's record that counts one power. It reads "2_1" for two in stock and one used.</summary>
internal sealed record LevelRecordField(Func<LevelRecord, string> Get, Action<LevelRecord, string> Set);
