using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows all clips to those who make them.</summary>
public sealed class ClipShow : Component
{
    public ClipFilm? Film;

    private IReadOnlyList<string> names = [];
    private int open = -1;

    protected override void OnCreate() => names = ClipFilm.Names;

    protected override void OnFrame()
    {
        var time = Clock.Now;
        var next = (int)(time / ClipScript.Length) % names.Count;
        if (next != open) Film!.Open(ClipFilm.Load(names[open = next]));
        Film!.Position = time % ClipScript.Length;
    }
}
