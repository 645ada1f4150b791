using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Plays all advertising clips one after the other, for those who write them: start the game with "--scene Clips".
/// </summary>
public sealed class ClipDemo : Component
{
    public ClipFilm? Film;

    private IReadOnlyList<string> names = [];

    /// <summary>-1 before the first clip.</summary>
    private int shownIndex = -1;

    protected override void OnCreate() => names = ClipFilm.Names;

    protected override void OnFrame()
    {
        var time = Clock.GameTime;
        var index = (int)(time / ClipScript.Length) % names.Count;
        if (index != shownIndex)
        {
            shownIndex = index;
            Film!.Open(ClipFilm.Load(names[index]));
        }

        Film!.ShowAt(time % ClipScript.Length);
    }
}
