/*
 * Dresses a title once, in OnCreate, by the theme that the profile names at that moment: Halloween
 * tints the text and hangs a prefab on it, Christmas has header lights removed a moment later, and
 * without either the component destroys itself. The other two components stand apart from this:
 * one raises a text's sorting order at its start, the other has no behaviour.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Dresses a window's title for a season.</summary>
public sealed class HeaderColorSetter : Component
{
    public Color headerColor = Color.White;
    public TextView? headerText;

    protected override void OnCreate()
    {
        var theme = UserProfile.ThemeAvailble ? UserProfile.CurrentTheme : "";
        if (theme.Contains("Halloween"))
        {
            headerColor = new Color(1, 1, 0.411f, 1);
            if (headerText != null) headerText.Color = headerColor;
            // The text is tinted before this return, so it keeps the colour even when no prefab is
            // spawned.
            if (StackManager.instance.SpawnPrefabFromResources("Theme_batEye", true) is not { } eyes) return;
            eyes.SetParent(Object, false);
            eyes.LocalScale = Vector3.One;
            eyes.AnchoredPosition3 = new Vector3(-10, 27, -20);
        }
        else if (theme.Contains("Christmas")) CallLater(nameof(DestroyHeaderLights), 0.1f);
        else Destroy(this);
    }

    public void DestroyHeaderLights()
    {
        Object.RemovePart("decorationLights");
        Object.RemovePart("HeaderLights");
        if (Object.Parent is { } window) window.RemovePart("HeaderLights");
    }
}

/// <summary>Draws a text above what lies around it.</summary>
public sealed class s_setsortingorder : Component
{
    protected override void OnStart()
    {
        if (Object.Get<TextView>() is { } text) text.SortingOrder = 1;
    }
}

/// <summary>Marks an effect that was sorted by hand.</summary>
public sealed class particleSorting : Component
{
}
