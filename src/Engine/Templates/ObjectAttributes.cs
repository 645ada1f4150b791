using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Reads what stands behind an object's name in a template: words such as "inactive" or "stretch", and values such as
/// "size=40,20". The place of a plain object is written as "at", and counts from its parent. That of one of the
/// interface is written as "pos", and counts from its anchors.
/// </summary>
internal static class ObjectAttributes
{
    /// <returns>False if there is no such word, or if it cannot have this value.</returns>
    internal static bool TryRead(ObjectPlan plan, TemplateWord word, Placeholders scope)
    {
        if (word.Key is null)
            return TryReadFlag(plan, word.Value);
        var text = scope.Fill(word.Value);
        return TryReadValue(plan, word.Key, text) || TryReadRectValue(plan, word.Key, text);
    }

    private static bool TryReadFlag(ObjectPlan plan, string word)
    {
        switch (word)
        {
            case "inactive":
                plan.Active = false;
                return true;
            case "active":
                plan.Active = true;
                return true;
            case "survives":
                plan.OutlivesScenes = true;
                return true;
        }

        if (AnchorPresets.Find(word) is not { } anchors)
            return false;
        plan.Rect ??= new RectPlan();
        (plan.Rect.AnchorMin, plan.Rect.AnchorMax) = anchors;
        return true;
    }

    private static bool TryReadValue(ObjectPlan plan, string key, string text)
    {
        switch (key)
        {
            case "name":
                plan.Name = text;
                return true;
            case "tag":
                plan.Tag = text;
                return true;
            case "layer" when int.TryParse(text, out var layer) && layer is >= 0 and <= 31:
                plan.Layer = layer;
                return true;
            case "active" when bool.TryParse(text, out var active):
                plan.Active = active;
                return true;
            case "at" when ReadPlace(text) is { } place:
                plan.Position = place;
                return true;
            case "scale" when ReadScale(text) is { } scale:
                plan.Scale = scale;
                return true;
            case "angle" when ReadAngles(text) is { } angles:
                plan.Angles = angles;
                return true;
            default:
                return false;
        }
    }

    /// <summary>The first of these values gives the object its interface rectangle.</summary>
    private static bool TryReadRectValue(ObjectPlan plan, string key, string text)
    {
        var rect = plan.Rect ?? new RectPlan();
        switch (key)
        {
            case "pos" when ReadPlace(text) is { } place:
                rect.Position = new Vector2(place.X, place.Y);
                rect.Depth = place.Z;
                break;
            case "size" when TextValue.ParseNumbers(text, 2) is [var width, var height]:
                rect.Size = new Vector2(width, height);
                break;
            case "pivot" when TextValue.ParseNumbers(text, 2) is [var x, var y]:
                rect.Pivot = new Vector2(x, y);
                break;
            case "anchors" when TextValue.ParseNumbers(text, 4) is [var minX, var minY, var maxX, var maxY]:
                rect.AnchorMin = new Vector2(minX, minY);
                rect.AnchorMax = new Vector2(maxX, maxY);
                break;
            case "margin" when TextValue.ParseNumbers(text, 4) is [var left, var top, var right, var bottom]:
                rect.Margin = new Margin(left, top, right, bottom);
                // Only stretched sides have margins.
                if (rect.AnchorMin == rect.AnchorMax)
                    (rect.AnchorMin, rect.AnchorMax) = (Vector2.Zero, Vector2.One);
                break;
            default:
                return false;
        }

        plan.Rect = rect;
        return true;
    }

    /// <summary>Reads "40,20", or "40,20,-1" with a depth.</summary>
    private static Vector3? ReadPlace(string text)
    {
        var isSingle = !text.Contains(',');
        return !isSingle && TextValue.ParseNumbers(text, 3) is [var x, var y, var depth]
            ? new Vector3(x, y, depth)
            : null;
    }

    /// <summary>Reads "2" for all directions, "2,1" for the two of the screen, or "2,1,1".</summary>
    private static Vector3? ReadScale(string text)
    {
        if (TextValue.ParseNumbers(text, 3) is not [var x, var y, var z])
            return null;
        var isFlat = text.Split(',').Length == 2;
        return new Vector3(x, y, isFlat ? 1 : z);
    }

    /// <summary>Reads "90", which turns the object on the screen, or its angles about all three axes.</summary>
    private static Vector3? ReadAngles(string text)
    {
        if (TextValue.ParseNumbers(text, 3) is not [var x, var y, var z])
            return null;
        var isSingle = !text.Contains(',');
        return isSingle ? new Vector3(0, 0, x) : new Vector3(x, y, z);
    }
}
