using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The sounds of the board.</summary>
public partial class GamePlay
{
    public IEnumerator<Wait> PlayClip(string? CurrentClip, float Delay, bool limit)
    {
        yield break;
    }

    public string? getSound(string type, string name) => null;

    public void LoadSoundPrefeb(string PrefebName)
    {
    }
}
