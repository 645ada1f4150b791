using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Turns the lines of a template into a plan of its objects: fills in parameters, repeats, and other templates.
/// </summary>
/// <example>
/// An object with a component, a child, and a part from another template, of which "~" changes a component:
/// <code>
/// Panel size=200,100
///   + ImageView sprite=board
///   Title pos=0,40
///   use Interface/PillButton name=btn-go
///     ~ Button sound=tap
/// </code>
/// </example>
internal sealed class TemplateCompiler(TemplateFaults faults)
{
    /// <summary>
    /// The templates that are being read, each used by the one before: none of them may be used again meanwhile.
    /// </summary>
    private readonly Stack<TemplateSource> beingRead = [];
    private readonly ComponentCompiler components = new(faults);

    /// <summary>The plan of a template; none if the file holds no object.</summary>
    /// <param name="arguments">Values for its parameters, instead of those in its "with" lines.</param>
    internal ObjectPlan? Compile(
        TemplateSource source,
        ObjectPlan? parent,
        IReadOnlyDictionary<string, string> arguments
    )
    {
        beingRead.Push(source);
        try
        {
            var lines = source.ReadLines(faults);
            var scope = ReadParameters(source, lines, arguments);
            var rootLine = FindRootLine(source, lines);
            return rootLine is null ? null : ReadRoot(rootLine, source, parent, scope);
        }
        finally
        {
            beingRead.Pop();
        }
    }

    /// <summary>Later values take the place of earlier ones: those of the file, of its family, of the caller.</summary>
    private static Placeholders ReadParameters(
        TemplateSource source,
        List<TemplateLine> lines,
        IReadOnlyDictionary<string, string> arguments
    )
    {
        var scope = new Placeholders(source.Tables);
        foreach (var word in lines.Where(line => line.FirstWord == "with").SelectMany(line => line.Words.Skip(1)))
            if (word.Key is null)
                scope.Set(word.Value, "");
            else
                scope.Set(word.Key, scope.Fill(word.Value));
        foreach (var (name, value) in source.Family)
            scope.Set(name, value);
        foreach (var (name, value) in arguments)
            scope.Set(name, value);
        return scope;
    }

    private TemplateLine? FindRootLine(TemplateSource source, List<TemplateLine> lines)
    {
        var objects = lines.FindAll(line => line.FirstWord != "with");
        if (objects.Count == 0)
        {
            faults.Add(source.ShownFile, line: 1, "no object in this file");
            return null;
        }

        foreach (var line in objects.Skip(1))
            faults.Add(line, "a template has one object at the top");
        if (objects[0].FirstWord is not ("+" or "~" or "repeat"))
            return objects[0];
        faults.Add(objects[0], "a template begins with an object");
        return null;
    }

    private ObjectPlan? ReadRoot(TemplateLine line, TemplateSource source, ObjectPlan? parent, Placeholders scope)
    {
        if (line.FirstWord == "use")
            return ReadUse(line, parent, scope, source.Name);
        var root = new ObjectPlan(parent) { IsTemplateRoot = true, Name = scope.Fill(line.Words[0].Value) };
        if (!root.Name.Equals(source.Name, StringComparison.OrdinalIgnoreCase))
            faults.Add(line, $"the object is named \"{root.Name}\", but its file \"{source.Name}\"");
        ReadAttributes(root, line, line.Words.Skip(1), scope);
        ReadContent(root, line.Children, scope);
        return root;
    }

    /// <summary>Reads what stands below the line of an object: its components and children.</summary>
    private void ReadContent(ObjectPlan into, List<TemplateLine> lines, Placeholders scope)
    {
        foreach (var line in lines)
            switch (line.FirstWord)
            {
                case "+":
                case "~":
                    components.Read(into, line, scope);
                    break;
                case "use":
                    if (ReadUse(line, into, scope, name: null) is { } used)
                        into.Children.Add(used);
                    break;
                case "repeat":
                    ReadRepeat(into, line, scope);
                    break;
                case "with":
                    faults.Add(line, "\"with\" stands at the top of a file");
                    break;
                default:
                    ReadChild(into, line, scope);
                    break;
            }
    }

    private void ReadChild(ObjectPlan into, TemplateLine line, Placeholders scope)
    {
        var name = scope.Fill(line.Words[0].Value);
        // Below a "use" line, the name of an object that the other template has made changes that object.
        var known = into.IsFromOtherTemplate ? into.Children.Find(c => c.Name == name) : null;
        if (known is not null)
        {
            // The lines below may change its children in the same way.
            known.IsFromOtherTemplate = true;
            ReadAttributes(known, line, line.Words.Skip(1), scope);
            ReadContent(known, line.Children, scope);
            return;
        }

        var child = new ObjectPlan(into) { Name = name };
        into.Children.Add(child);
        ReadAttributes(child, line, line.Words.Skip(1), scope);
        FillParent(child);
        ReadContent(child, line.Children, scope);
    }

    private void ReadAttributes(ObjectPlan plan, TemplateLine line, IEnumerable<TemplateWord> words, Placeholders scope)
    {
        foreach (var word in words)
        {
            if (ObjectAttributes.TryRead(plan, word, scope))
                continue;
            var cause = word.Key is null
                ? $"\"{word.Value}\" is not understood here"
                : $"{word.Key}: \"{word.Value}\" is not understood";
            faults.Add(line, cause);
        }
    }

    /// <summary>Below a rectangle, an object without a place of its own fills it.</summary>
    private static void FillParent(ObjectPlan plan)
    {
        if (plan.Rect is null && plan.Position is null && plan.Parent is { Rect: not null })
            plan.Rect = new RectPlan { AnchorMin = Vector2.Zero, AnchorMax = Vector2.One };
    }

    /// <summary>
    /// Reads a "use" line: another template with arguments for its parameters, and changes to what it makes.
    /// </summary>
    /// <param name="name">Of the object that it makes; none keeps that of the template.</param>
    private ObjectPlan? ReadUse(TemplateLine line, ObjectPlan? parent, Placeholders scope, string? name)
    {
        if (FindUsed(line, scope) is not { } source)
            return null;

        // Words for its parameters fill it in; the others change the object that it makes.
        var parameters = source.Parameters(faults);
        var arguments = new Dictionary<string, string>();
        List<TemplateWord> attributes = [];
        foreach (var word in line.Words.Skip(2))
            if (word.Key is not null && parameters.Contains(word.Key))
                arguments[word.Key] = scope.Fill(word.Value);
            else
                attributes.Add(word);

        var used = Compile(source, parent, arguments);
        if (used is null)
            return null;
        if (name is not null)
            used.Name = name;
        ReadAttributes(used, line, attributes, scope);
        FillParent(used);
        used.IsFromOtherTemplate = true;
        ReadContent(used, line.Children, scope);
        return used;
    }

    /// <returns>None, and a fault, if there is no such template, or if it would use itself.</returns>
    private TemplateSource? FindUsed(TemplateLine line, Placeholders scope)
    {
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

        if (beingRead.Contains(source))
        {
            faults.Add(line, $"\"{path}\" uses itself");
            return null;
        }

        return source;
    }

    /// <summary>Reads a "repeat" line: what stands below it is made once for each value.</summary>
    private void ReadRepeat(ObjectPlan into, TemplateLine line, Placeholders scope)
    {
        if (line.Words.Count != 2)
        {
            faults.Add(line, "\"repeat\" needs one name with its values, such as i=1..5");
            return;
        }

        var (key, text, _) = line.Words[1];
        var values = key is null ? scope.Tables.Keys(text) : ValueSeries.Read(scope.Fill(text));
        if (values is null)
        {
            faults.Add(line, $"no table \"{text}\" to repeat for");
            return;
        }

        foreach (var value in values)
        {
            var inner = new Placeholders(scope.Tables, scope);
            inner.Set(key ?? text, value);
            ReadContent(into, line.Children, inner);
        }
    }
}
