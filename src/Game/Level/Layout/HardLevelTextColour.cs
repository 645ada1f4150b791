using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Gives a text one colour in hard levels and another in all others.</summary>
public sealed class HardLevelTextColour : Component
{
    public Color HardLevelColor,
        NormalLevelColor;
    public TextView? Text;

    /// <summary>The colour is for the shadow of the text, not for the text itself.</summary>
    public bool ChangesShadow;

    protected override void OnEnable()
    {
        if (Text == null)
            return;
        var colour = HardLevels.IsCurrentLevelHard ? HardLevelColor : NormalLevelColor;
        if (ChangesShadow)
            Text.ShadowColor = colour;
        else
            Text.Color = colour;
    }
}
