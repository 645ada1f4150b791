using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sparkles around the <see cref="OtherGameButton"/>, in a colour that suits the shown game.</summary>
public sealed class GameParticles : Component
{
    /// <summary>Each game's name and colour, as the template writes them: "Moth Post #ffd23f".</summary>
    public List<string> Colours = [];

    /// <summary>For a game without a colour the sparkles stay as they are.</summary>
    internal void ShowColourOf(string game)
    {
        var nameAndSpace = game + " ";
        var entry = Colours.Find(one => one.StartsWith(nameAndSpace + "#", StringComparison.Ordinal));
        if (entry is not null)
            Object.Require<ParticleView>().Color = Color.Parse(entry[nameAndSpace.Length..]);
    }
}
