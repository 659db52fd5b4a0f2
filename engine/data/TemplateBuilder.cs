namespace Vantor.Engine;

/// <summary>
/// Builds the objects of a plan. It creates the whole tree with its components before it fills any field, so that fields can refer to any object.
/// </summary>
sealed class TemplateBuilder
{
    readonly DataScope scope = new();
    readonly DataReader reader;
    readonly List<(SceneComponent Component, DataNode Fields)> due = [];
    int filled;

    TemplateBuilder() => reader = new DataReader(scope);

    /// <summary>Loads the template of a text. The template is inactive; only its copies run.</summary>
    public static SceneObject? Load(string file)
    {
        if (TemplatePlans.Of(file) is not { } plan)
            return null;
        var builder = new TemplateBuilder();
        var root = builder.MakeTree(plan, null);
        AssetStore.Publish(file, root);
        builder.FillTree(plan, root);
        return root;
    }

    /// <summary>Builds the root objects of a scene without activating them. Paths start above the roots.</summary>
    public static List<SceneObject> BuildScene(string file)
    {
        var roots = new List<SceneObject>();
        LoadPass.Enter();
        try
        {
            if (TemplatePlans.Of(file) is not { } plan)
                return roots;
            if (plan.Components.Count > 0)
                DataProblems.Report(plan.Components[0].Fields, "a scene has children only; give this component to one of them");
            var builder = new TemplateBuilder();
            var above = builder.MakeTree(plan, null);
            builder.FillTree(plan, above);
            while (above.Transform.ChildCount > 0)
            {
                roots.Add(above.Transform.Child(0).SceneObject);
                above.Transform.Child(0).PlaceBelow(null, false);
            }
        }
        finally
        {
            LoadPass.Leave();
        }
        return roots;
    }

    /// <summary>The template written in a field.</summary>
    public static SceneObject BuildInPlace(DataNode node)
    {
        var plan = TemplatePlans.Make("Template", node);
        var builder = new TemplateBuilder();
        var root = builder.MakeTree(plan, null);
        builder.scope.Roots.Add((node.File, root));
        builder.FillTree(plan, root);
        return root;
    }

    SceneObject MakeTree(ObjectPlan plan, SceneObject? parent)
    {
        bool isRect = plan.Word("rect") != null || (plan.Word("place") == null && (IsInterface(parent) || plan.Components.Exists(NeedsRect)));
        var made = SceneObject.MakeAsleep(plan.Name, isRect ? typeof(RectTransform) : null);
        if (parent != null)
        {
            made.Transform.PlaceBelow(parent.Transform, false);
            made.Layer = parent.Layer;
        }
        ObjectWords.Apply(plan, made, reader);
        int first = due.Count;
        foreach (var (type, fields) in plan.Components)
        {
            // A component that was added as a dependency of another one exists already and only needs its fields.
            var component = Waiting(made, type, first);
            if (component == null)
                component = made.Add(type);
            due.Add((component, fields));
        }
        foreach (var child in plan.Children)
            MakeTree(child, made);
        return made;
    }

    static bool IsInterface(SceneObject? made) => made != null && made.Transform is RectTransform;

    static bool NeedsRect((Type Class, DataNode) component) => Array.IndexOf(ComponentClass.Of(component.Class).Needs, typeof(RectTransform)) >= 0;

    SceneComponent? Waiting(SceneObject made, Type type, int first)
    {
        for (int i = 0; i < made.ComponentCount; i++)
            if (made.At(i).GetType() == type && !IsDue(made.At(i), first))
                return made.At(i);
        return null;
    }

    bool IsDue(SceneComponent component, int first)
    {
        for (int i = first; i < due.Count; i++)
            if (ReferenceEquals(due[i].Component, component))
                return true;
        return false;
    }

    /// <summary>Fills the fields of the objects, in the order in which they were created.</summary>
    void FillTree(ObjectPlan plan, SceneObject made)
    {
        foreach (var text in plan.Texts)
            scope.Roots.Add((text, made));
        for (int i = 0; i < plan.Components.Count; i++, filled++)
            reader.ReadFields(due[filled].Component, due[filled].Fields);
        for (int i = 0; i < plan.Children.Count; i++)
            FillTree(plan.Children[i], made.Transform.Child(i).SceneObject);
        scope.Roots.RemoveRange(scope.Roots.Count - plan.Texts.Count, plan.Texts.Count);
    }
}
