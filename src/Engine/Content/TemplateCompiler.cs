/*
 * Turns parsed template lines into a tree of ObjectPlan entries; it makes plans only, no live
 * objects. Compile reads a file's root through ReadRoot, and Fill then sends each line below by
 * its first word to ReadComponent, ReadChild, Repeat or Use. Use leads back into Compile for the
 * other template and then lays its own attributes and lower lines over the result. These nested
 * calls share the stack of open templates, while each template and each repeated value gets its
 * own Placeholders. Bad input goes to the faults and reading continues where it can, so a plan may
 * come back although faults were added.
 */
using System.Numerics;

namespace Pelloria.Engine;

/// <summary>Turns the lines of a template into a plan: fills in parameters, repeats, and other templates.</summary>
internal sealed class TemplateCompiler(TemplateFaults faults)
{
    /// <summary>
    /// The templates that are being read, each used by the one before: none of them may be used again meanwhile.
    /// </summary>
    private readonly Stack<TemplateSource> open = [];

    /// <summary>The plan of a template with these arguments; none if the file holds no object.</summary>
    internal ObjectPlan? Compile(
        TemplateSource source,
        ObjectPlan? parent,
        IEnumerable<KeyValuePair<string, string>> arguments
    )
    {
        // Use calls back into Compile while the outer template is still being read, so the stack
        // holds the whole chain of users. The entry goes once the root is read, which lets two
        // lines of one file use the same template one after the other.
        open.Push(source);
        var plan = ReadRoot(source, parent, arguments);
        open.Pop();
        return plan;
    }

    private ObjectPlan? ReadRoot(
        TemplateSource source,
        ObjectPlan? parent,
        IEnumerable<KeyValuePair<string, string>> arguments
    )
    {
        // Names enter this one scope in a fixed order: the words of "with", then Family, then the
        // arguments of the caller. A value after "with" is filled as soon as it is reached, so it
        // can draw on names set by earlier words but not on Family or the arguments. A bare word
        // sets its name to empty text.
        var scope = new Placeholders(source.Tables);
        var top = source.ReadLines(faults);
        TemplateLine? rootLine = null;
        foreach (var line in top)
            if (line.Head == "with")
                foreach (var word in line.Words.Skip(1))
                    scope.Set(word.Key ?? word.Value, word.Key is null ? "" : scope.Fill(word.Value));
            else if (rootLine is null)
                rootLine = line;
            else
                faults.Add(line, "a template has one object at the top");
        foreach (var (name, value) in source.Family)
            scope.Set(name, value);
        foreach (var (name, value) in arguments)
            scope.Set(name, value);
        if (rootLine is null)
        {
            faults.Add(source.ShownFile, 1, "no object in this file");
            return null;
        }

        // These three need an object to work on, and above the root there is none to give them.
        if (rootLine.Head is "+" or "~" or "repeat")
        {
            faults.Add(rootLine, "a template begins with an object");
            return null;
        }

        // The root may itself be another template. This source is still open then, so a circle is
        // found, and its name is handed on so that the object is called after this file and not
        // after the one it uses.
        if (rootLine.Head == "use")
            return Use(rootLine, parent, scope, source.Name);
        var root = new ObjectPlan(parent) { IsTemplateRoot = true, Name = scope.Fill(rootLine.Words[0].Value) };
        // A differing name is only reported; the plan keeps the name from the line. Case does not
        // count.
        if (!root.Name.Equals(source.Name, StringComparison.OrdinalIgnoreCase))
            faults.Add(rootLine, $"the object is named \"{root.Name}\", but its file \"{source.Name}\"");
        // Attributes come before the lines below, because FillParent asks whether the parent has a
        // rectangle when a new child is read. The root does not get FillParent here: Use calls it
        // after adding its own attributes, which may still give the object a place.
        ReadAttributes(root, rootLine, rootLine.Words.Skip(1), scope);
        Fill(root, rootLine.Below, scope, changes: false);
        return root;
    }

    /// <summary>Reads what stands below the line of an object: its components and children.</summary>
    /// <param name="changes">The object comes from another template. The name of a child that it has already means that
    /// child, not a new one.</param>
    private void Fill(ObjectPlan into, List<TemplateLine> lines, Placeholders scope, bool changes)
    {
        // File order matters: "~" can find a component that a line before it added, and with
        // changes on, a name can find such a child.
        foreach (var line in lines)
            switch (line.Head)
            {
                case "+":
                case "~":
                    ReadComponent(into, line, scope);
                    break;
                case "use":
                    // Use gives the plan its parent but does not attach it, so that happens here.
                    // It is added even among changes, where a child of the same name may exist.
                    // None means that the fault is already reported.
                    if (Use(line, into, scope, name: null) is { } used)
                        into.Children.Add(used);
                    break;
                case "repeat":
                    Repeat(into, line, scope, changes);
                    break;
                case "with":
                    faults.Add(line, "\"with\" stands at the top of a file");
                    break;
                default:
                    ReadChild(into, line, scope, changes);
                    break;
            }
    }

    private void ReadChild(ObjectPlan into, TemplateLine line, Placeholders scope, bool changes)
    {
        // A quoted first word has an empty Head and so ends up here: "repeat" in quotes is a child
        // of that name, not a command.
        var name = scope.Fill(line.Words[0].Value);
        // Names are compared after filling and with case, and the first match is taken. Example:
        // below a "use" line, Title changes the child Title of the template if there is one and
        // otherwise adds it; in a plain object two lines Title make two children.
        var child = changes ? into.Children.Find(c => c.Name == name) : null;
        var known = child is not null;
        if (child is null)
        {
            child = new ObjectPlan(into) { Name = name };
            into.Children.Add(child);
        }

        ReadAttributes(child, line, line.Words.Skip(1), scope);
        // This waits for the attributes, since "at" or a rectangle of its own keeps the child from
        // filling its parent. A known child went through it when it was made.
        if (!known)
            FillParent(child);
        // A new child starts empty, so names below it make new objects again, even within changes.
        Fill(child, line.Below, scope, changes: known);
    }

    /// <summary>Below a rectangle, an object without a place of its own fills it.</summary>
    private static void FillParent(ObjectPlan plan)
    {
        // The parent must have its attributes by now. Anchors from (0,0) to (1,1) span the whole
        // parent; a parent without a rectangle, or no parent at all, leaves the plan as it is.
        if (plan.Rect is null && plan.Position is null && plan.Parent is { Rect: not null })
            plan.Rect = new RectPlan { AnchorMin = Vector2.Zero, AnchorMax = Vector2.One };
    }

    /// <summary>
    /// Reads a "use" line: another template with arguments for its parameters, and changes to what it makes.
    /// </summary>
    /// <param name="name">Of the object that it makes; none keeps that of the template.</param>
    private ObjectPlan? Use(TemplateLine line, ObjectPlan? parent, Placeholders scope, string? name)
    {
        // The first word is "use" itself, so the path must be the second and may not have the form
        // key=value.
        if (line.Words.Count < 2 || line.Words[1].Key is not null)
        {
            faults.Add(line, "\"use\" needs the path of a template");
            return null;
        }

        var path = scope.Fill(line.Words[1].Value);
        if (Templates.FindSource(path) is not { } source)
        {
            faults.Add(line, $"no template \"{path}\"");
            return null;
        }

        // Without this, a template that leads back to itself would be compiled without end.
        // Example: A uses B and B uses A; while B is read the stack holds both, so its line for A
        // is refused.
        if (open.Contains(source))
        {
            faults.Add(line, $"\"{path}\" uses itself");
            return null;
        }

        var parameters = source.Parameters(faults);
        var arguments = new Dictionary<string, string>();
        List<TemplateWord> attributes = [];
        // Parameters of the template come first: a key among them becomes an argument even if an
        // attribute has the same name, such as "at". The rest, bare words included, is set aside
        // for the finished object. Arguments are filled from the user's scope here, because the
        // template compiles with a scope of its own. A key given twice keeps its last value.
        foreach (var word in line.Words.Skip(2))
            if (word.Key is not null && parameters.Contains(word.Key))
                arguments[word.Key] = scope.Fill(word.Value);
            else
                attributes.Add(word);
        var used = Compile(source, parent, arguments);
        if (used is null)
            return null;
        // Set before the attributes, so that name= on the line still has the last word.
        if (name is not null)
            used.Name = name;
        // The order counts: these attributes override what the template set, FillParent sees the
        // place they may give, and the lines below come last, as changes to a finished plan.
        ReadAttributes(used, line, attributes, scope);
        FillParent(used);
        Fill(used, line.Below, scope, changes: true);
        return used;
    }

    /// <summary>Reads a "repeat" line: what stands below it is made once for each value.</summary>
    private void Repeat(ObjectPlan into, TemplateLine line, Placeholders scope, bool changes)
    {
        if (line.Words.Count != 2)
        {
            faults.Add(line, "\"repeat\" needs one name with its values, such as i=1..5");
            return;
        }

        // With a key the values come from the text, as in i=1..5. A bare word names a table
        // instead: its keys are the values, and the table's name is also the name that is set.
        // Only the table lookup can yield none; Series returns an array, possibly an empty one.
        var (key, text, _) = line.Words[1];
        var values = key is null ? scope.Tables.Keys(text) : Series(scope.Fill(text));
        if (values is null)
        {
            faults.Add(line, $"no table \"{text}\" to repeat for");
            return;
        }

        foreach (var value in values)
        {
            // Each round gets a scope of its own, built on the outer one, so the value of a round
            // is not set in the scope that later lines use, and repeats can stand inside each
            // other.
            var inner = new Placeholders(scope.Tables, scope);
            inner.Set(key ?? text, value);
            Fill(into, line.Below, inner, changes);
        }
    }

    /// <summary>"1..5" or "left,right".</summary>
    internal static string[] Series(string text)
    {
        // "1..5" has its dots at 1, so Range starts at 1 and yields five numbers. "3..3" gives
        // one, "5..1" none, as the count of -3 is raised to 0. Other text is split at commas:
        // "left, right" gives two trimmed values, "a..c" stays one, and empty text gives one empty
        // value. A range holds up to 10,000 numbers: "0..9999" still counts, "0..10000" is taken
        // as plain text.
        var dots = text.IndexOf("..", StringComparison.Ordinal);
        return
            dots > 0
            && int.TryParse(text[..dots], out var from)
            && int.TryParse(text[(dots + 2)..], out var to)
            && to - from < 10_000
            ?
            [
                .. Enumerable
                    .Range(from, Math.Max(to - from + 1, 0))
                    .Select(i => i.ToString(System.Globalization.CultureInfo.InvariantCulture)),
            ]
            : text.Split(',', StringSplitOptions.TrimEntries);
    }

    // ---- Components ----

    private void ReadComponent(ObjectPlan into, TemplateLine line, Placeholders scope)
    {
        if (line.Words.Count < 2 || line.Words[1].Key is not null)
        {
            faults.Add(line, $"\"{line.Head}\" needs the name of a component");
            return;
        }

        // Settings on lines of their own do not get here: the line reader has already joined a
        // line that begins with key= to the words above. What is left is reported, and the
        // component itself is still read.
        foreach (var below in line.Below)
            faults.Add(below, "nothing can stand below a component");
        var name = scope.Fill(line.Words[1].Value);
        if (ComponentTypes.Find(name) is not { } type)
        {
            faults.Add(line, $"no component \"{name}\"");
            return;
        }

        // "+" adds a component even if there is one of that type; "~" takes the first of exactly
        // that type.
        var part = line.Head == "~" ? into.Components.Find(c => c.Type == type) : null;
        if (part is null)
        {
            // The fault does not end the method: a new component is added all the same, so the
            // settings on the line are checked and kept.
            if (line.Head == "~")
                faults.Add(line, $"\"{into.Name}\" has no {type.Name} to change");
            part = new ComponentPlan(type, line);
            into.Components.Add(part);
        }

        var settings = ComponentTypes.SettingsOf(type);
        foreach (var word in line.Words.Skip(2))
        {
            var key = word.Key ?? word.Value;
            if (!settings.TryGetValue(key, out var setting))
            {
                faults.Add(line, $"{type.Name} has no setting \"{key}\"");
                continue;
            }

            // A word alone switches something on.
            var text = word.Key is null ? "true" : scope.Fill(word.Value);
            // ReadSetting has reported the fault; a value set before stays, since it is removed
            // only below.
            if (ReadSetting(setting, text, line) is not { } plan)
                continue;
            // One plan for each setting, and the last wins: of speed=1 speed=2 only 2 stays, and a
            // "~" line replaces what the template had set.
            part.Settings.RemoveAll(s => s.Setting == setting);
            part.Settings.Add(plan);
        }
    }

    private SettingPlan? ReadSetting(Setting setting, string text, TemplateLine line)
    {
        // For lists the entry type decides, so a list of references counts as a reference, too.
        // References keep only their text, because there are plans here but no objects yet to
        // point at. For other types the result of TryRead counts and not the value: a nullable
        // setting may be read as null.
        var entry = TextValue.EntryType(setting.Type);
        if ((entry ?? setting.Type).IsAssignableTo(typeof(EngineObject)))
            return new SettingPlan(setting, text, line) { IsReference = true, IsList = entry is not null };
        if (TextValue.TryRead(setting.Type, text, out var value))
            return new SettingPlan(setting, text, line) { Value = value, IsList = entry is not null };
        faults.Add(line, $"{setting.Name}: \"{text}\" is no {Readable(setting.Type)}");
        return null;
    }

    /// <summary>
    /// Names a type for a fault. Nullable types are unwrapped first, then lists, each by another
    /// call: int? reads "Int32", an array of float "list of Single". An enum shows up to 20 of its
    /// names.
    /// </summary>
    private static string Readable(Type type) =>
        Nullable.GetUnderlyingType(type) is { } inner ? Readable(inner)
        : TextValue.EntryType(type) is { } entry ? "list of " + Readable(entry)
        : type.IsEnum ? $"{type.Name} ({string.Join(", ", Enum.GetNames(type).Take(20))})"
        : type.Name;

    // ---- Attributes of objects ----

    private void ReadAttributes(ObjectPlan plan, TemplateLine line, IEnumerable<TemplateWord> words, Placeholders scope)
    {
        // Words apply from left to right, so a later one overrides an earlier one. Bare words go
        // to Flag unfilled; only values after a key are filled. A word that fails is reported and
        // the rest still count.
        foreach (var word in words)
        {
            var done = word.Key is null ? Flag(plan, word.Value) : Attribute(plan, word.Key, scope.Fill(word.Value));
            if (!done)
                faults.Add(
                    line,
                    word.Key is null
                        ? $"\"{word.Value}\" is not understood here"
                        : $"{word.Key}: \"{word.Value}\" is not understood"
                );
        }
    }

    private static bool Flag(ObjectPlan plan, string word)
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
                plan.Survives = true;
                return true;
        }

        if (AnchorPresets.Find(word) is not { } anchors)
            return false;
        // A preset turns the object into a rectangle if it was none; otherwise only the anchors
        // change, and size, pivot and margin stay.
        var rect = plan.Rect ??= new RectPlan();
        (rect.AnchorMin, rect.AnchorMax) = anchors;
        return true;
    }

    /// <summary>
    /// Sets one value from text; false means that nothing was changed, and ReadAttributes reports
    /// it. Keys not listed here are tried as those of a rectangle.
    /// </summary>
    private static bool Attribute(ObjectPlan plan, string key, string text)
    {
        switch (key)
        {
            case "name":
                plan.Name = text;
                return true;
            case "tag":
                plan.Tag = text;
                return true;
            case "layer":
                // Layers run from 0 to 31; -1 or 32 is refused.
                if (!int.TryParse(text, out var layer) || layer is < 0 or > 31)
                    return false;
                plan.Layer = layer;
                return true;
            case "active":
                if (!bool.TryParse(text, out var active))
                    return false;
                plan.Active = active;
                return true;
            case "at":
                // The comma is required because Numbers spreads a single number over all three
                // places: "5" would mean (5,5,5). "3,4" gives (3,4,0).
                if (TextValue.Numbers(text, 3) is not { } at || !text.Contains(','))
                    return false;
                plan.Position = new Vector3(at[0], at[1], at[2]);
                return true;
            case "scale":
                if (TextValue.Numbers(text, 3) is not { } scale)
                    return false;
                // "2" gives (2,2,2). For "2,3" Numbers leaves the third at 0, which would flatten
                // the object, so 1 takes its place: (2,3,1).
                plan.Scale = new Vector3(scale[0], scale[1], text.Split(',').Length == 2 ? 1 : scale[2]);
                return true;
            case "angle":
                if (TextValue.Numbers(text, 3) is not { } angles)
                    return false;
                // A single number turns around the z axis only: "90" gives (0,0,90), not the
                // (90,90,90) of Numbers.
                plan.Angles = text.Contains(',')
                    ? new Vector3(angles[0], angles[1], angles[2])
                    : new Vector3(0, 0, angles[0]);
                return true;
            default:
                // A new rectangle is only lent: RectAttribute attaches it to the plan once a value
                // was read, so a wrong key or text does not make the object a rectangle.
                return RectAttribute(plan.Rect ?? new RectPlan(), key, text, plan);
        }
    }

    private static bool RectAttribute(RectPlan rect, string key, string text, ObjectPlan plan)
    {
        switch (key)
        {
            case "pos":
                // As with "at", one number is not enough. "10,20" sets the position with depth 0,
                // "10,20,5" with depth 5.
                if (TextValue.Numbers(text, 3) is not { } pos || !text.Contains(','))
                    return false;
                (rect.Position, rect.Depth) = (new Vector2(pos[0], pos[1]), pos[2]);
                break;
            case "size":
                if (TextValue.Numbers(text, 2) is not { } size)
                    return false;
                rect.Size = new Vector2(size[0], size[1]);
                break;
            case "pivot":
                if (TextValue.Numbers(text, 2) is not { } pivot)
                    return false;
                rect.Pivot = new Vector2(pivot[0], pivot[1]);
                break;
            case "anchors":
                // The first two numbers are the minimum, the last two the maximum. One alone, such
                // as 0.5, puts both anchors on the point (0.5,0.5).
                if (TextValue.Numbers(text, 4) is not { } a)
                    return false;
                (rect.AnchorMin, rect.AnchorMax) = (new Vector2(a[0], a[1]), new Vector2(a[2], a[3]));
                break;
            case "margin":
                if (TextValue.Numbers(text, 4) is not { } m)
                    return false;
                rect.Margin = new Vector4(m[0], m[1], m[2], m[3]);
                // If both anchors are the same point, the rectangle is stretched over its parent;
                // anchors already apart stay. So the order on the line matters: anchors= after
                // margin= replaces the stretch, while a point given before it is lost.
                if (rect.AnchorMin == rect.AnchorMax)
                    (rect.AnchorMin, rect.AnchorMax) = (Vector2.Zero, Vector2.One);
                break;
            default:
                return false;
        }

        plan.Rect = rect;
        return true;
    }
}
