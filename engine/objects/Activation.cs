namespace Vantor.Engine;

/// <summary>Runs the callbacks due when trees become active or inactive: by update order, then in tree order.</summary>
static class Activation
{
    static readonly Stack<List<SceneComponent>> spare = new();

    /// <summary>Activates the trees whose roots should be active but are not yet marked as active.</summary>
    public static void TurnOn(ReadOnlySpan<SceneObject> tops)
    {
        var components = Rent();
        foreach (var top in tops)
            Mark(top, isActive: true, components);
        SortByOrder(components);
        foreach (var component in components)
            component.Wake();
        Return(components);
    }

    /// <summary>Activates what was left inactive because an ancestor was about to be destroyed.</summary>
    public static void WakeSaved(SceneObject top)
    {
        var components = Rent();
        top.GetAllBelow(components);
        SortByOrder(components);
        foreach (var component in components)
            component.Wake();
        Return(components);
    }

    public static void TurnOff(ReadOnlySpan<SceneObject> tops)
    {
        var components = Rent();
        foreach (var top in tops)
            Mark(top, isActive: false, components);
        SortByOrder(components);
        foreach (var component in components)
            if (!component.SceneObject.ActiveInTree)
            {
                component.SwitchOff();
                if (!component.SceneObject.ActiveInTree)
                    CoroutineRunner.Stop(component);
            }
        Return(components);
    }

    /// <summary>Destroys whole trees at once: all components are disabled first, then all get WhenDestroyed.</summary>
    public static void Destroy(ReadOnlySpan<SceneObject> tops)
    {
        foreach (var top in tops)
            top.Life = Lifetime.Ending;
        TurnOff(tops);
        var components = Rent();
        int shape;
        do
        {
            shape = SceneTree.Stamp;
            components.Clear();
            foreach (var top in tops)
                Gather(top, components);
            SortByOrder(components);
            // An object that a callback moves out of the tree survives.
            foreach (var component in components)
                // A component may not have been disabled yet, if another one that is disabled with it has destroyed it.
                if (component.SceneObject.IsEnding)
                    component.SwitchOff();
            foreach (var component in components)
                if (component.SceneObject.IsEnding)
                    component.RunDestroyed();
            // Once WhenDestroyed has been called, moving an object away no longer saves it.
            foreach (var component in components)
                if (component != null && component.IsUndone && !component.SceneObject.IsEnding)
                    EngineObject.DestroyNow(component.SceneObject);
        }
        // Repeat if the callbacks have moved other objects into this tree.
        while (shape != SceneTree.Stamp);
        Return(components);
        foreach (var top in tops)
            top.MarkDestroyed();
    }

    /// <summary>All components of a tree, in tree order.</summary>
    public static void Gather(SceneObject top, List<SceneComponent> into)
    {
        for (int i = 0; i < top.ComponentCount; i++)
            into.Add(top.At(i));
        var transform = top.Transform;
        for (int i = 0; i < transform.ChildCount; i++)
            Gather(transform.Child(i).SceneObject, into);
    }

    /// <summary>All components of active objects in all scenes, by update order.</summary>
    public static void GatherActive(List<SceneComponent> into)
    {
        foreach (var tree in SceneTree.All)
            foreach (var root in tree.Roots)
                root.SceneObject.GetAllBelow(into);
        SortByOrder(into);
    }

    public static List<SceneComponent> Rent() => spare.Count > 0 ? spare.Pop() : [];

    public static void Return(List<SceneComponent> list)
    {
        list.Clear();
        spare.Push(list);
    }

    static void Mark(SceneObject top, bool isActive, List<SceneComponent> components)
    {
        if (top.ActiveInTree == isActive || isActive && !top.ActiveSelf)
            return;
        top.ActiveInTree = isActive;
        for (int i = 0; i < top.ComponentCount; i++)
            components.Add(top.At(i));
        var transform = top.Transform;
        for (int i = 0; i < transform.ChildCount; i++)
            Mark(transform.Child(i).SceneObject, isActive, components);
    }

    static void SortByOrder(List<SceneComponent> components)
    {
        bool mixed = false;
        for (int i = 0; i < components.Count; i++)
        {
            components[i].GatherIndex = i;
            mixed |= components[i].Class.Order != components[0].Class.Order;
        }
        if (mixed)
            components.Sort(static (a, b) =>
                a.Class.Order != b.Class.Order ? a.Class.Order.CompareTo(b.Class.Order) : a.GatherIndex.CompareTo(b.GatherIndex));
    }
}
