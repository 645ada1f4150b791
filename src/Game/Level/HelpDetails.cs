namespace Pelloria.Game;

/// <summary>The lesson of a level.</summary>
public sealed class HelpDetails
{
    public int LevelNo;

    /// <summary>Number of steps.</summary>
    public int Step;
}

/// <summary>The lessons of all levels.</summary>
public sealed class MainHelp
{
    public List<HelpDetails> ListOfHelpDetails = [];
}
