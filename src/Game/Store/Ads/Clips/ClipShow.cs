using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Plays all advertising clips one after the other, for those who write them: start the game with "--scene Clips".
/// </summary>
public sealed class ClipShow : Component
{
    public ClipFilm? Film;

    private IReadOnlyList<string> names = [];

    /// <summary>Index of the clip that is shown; -1 before the first one.</summary>
    private int open = -1;

    protected override void OnCreate() => names = ClipFilm.Names;

    protected override void OnFrame()
    {
        var time = Clock.Now;
        var next = (int)(time / ClipScript.Length) % names.Count;
        if (next != open)
        {
            open = next;
            Film!.Open(ClipFilm.Load(names[next]));
        }

        Film!.Position = time % ClipScript.Length;
    }
}
