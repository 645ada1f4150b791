namespace Pelloria.Game;

/// <summary>
/// A part of the board that keeps rows with several members. Written boards and dumps of levels don't see these rows:
/// they have one list for each member, with a name of its own.
/// </summary>
internal interface IWrittenAsLists
{
    IEnumerable<WrittenList> WrittenLists { get; }
}

/// <param name="Entries">What the list has now.</param>
/// <param name="Set">Gives it other entries.</param>
internal sealed record WrittenList(string Name, IEnumerable<string> Entries, Action<string[]> Set);
