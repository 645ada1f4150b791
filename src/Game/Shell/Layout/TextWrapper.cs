using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of components that break a text of the scene into lines. Texts of the interface do that by themselves.
/// </summary>
public abstract class TextWrapper : Component
{
    protected void Wrap(float widest, bool beginsWithBreak) =>
        Wrap(Object.Require<TextView>(), widest, beginsWithBreak);

    /// <param name="widest">Width of the longest line, in units of the scene; 0 leaves the text as it is.</param>
    /// <param name="beginsWithBreak">If the first word alone is too wide, a break comes before it, too.</param>
    protected static void Wrap(TextView view, float widest, bool beginsWithBreak)
    {
        if (widest == 0)
            return;
        var result = "";
        var line = "";
        foreach (var word in view.Text.Split(' '))
        {
            var isLineFull = Measure(line + word + " ", view) > widest;
            if (isLineFull)
            {
                var isFirstWord = result.Length == 0;
                if (!isFirstWord || beginsWithBreak)
                    result += "\n";
                line = "";
            }

            line += word + " ";
            result += word + " ";
        }

        view.Text = result;
    }

    /// <summary>
    /// The width of a line, in units of the scene. Only a text that is shown has one, so this puts the line into the
    /// view and leaves it there.
    /// </summary>
    private static float Measure(string line, TextView view)
    {
        view.Text = line;
        return view.PreferredSize.X * view.Object.WorldScale.X;
    }
}
