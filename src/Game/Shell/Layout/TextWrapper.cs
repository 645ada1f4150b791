using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Breaks a text in the scene into lines that are no wider than a width. 0 leaves it as it is.</summary>
public abstract class TextWrapper : Component
{
    protected void Wrap(float widest, bool beginsWithBreak) => Wrap(Object.Require<TextView>(), widest, beginsWithBreak);

    protected static void Wrap(TextView view, float widest, bool beginsWithBreak)
    {
        if (widest == 0) return;
        var (words, result, line) = (view.Text.Split(' '), "", "");
        foreach (var word in words)
        {
            line += word + " ";
            view.Text = line;
            var isWide = view.PreferredSize.X * view.Object.WorldScale.X > widest;
            if (isWide)
            {
                line = word + " ";
                if (beginsWithBreak || result.Length > 0) result += "\n";
            }

            result += word + " ";
        }

        view.Text = result;
    }
}
