namespace Pelloria.Game;

/// <summary>Families of requests whose turn has not come: they note that they were called, and keep the least that others rely on.</summary>
public sealed partial class DataBaseManager
{
    public void UpdateUserEmailId(string address, string id) => Note(nameof(UpdateUserEmailId));
}
