/*
 * Clones a scene tree in two passes: CopyTree makes all objects and lists the originals, then Make
 * copies the fields of their components, except transforms. The objects must all exist first,
 * because a field may refer to any of them. In between, CloneTarget on an original component leads
 * to its copy, and Repoint follows that link.
 */
namespace Vantor.Engine;

/// <summary>Copies a tree of scene objects with all stored fields, without running callbacks.</summary>
static class TreeCopy
{
    static readonly Stack<List<SceneObject>> spare = new();

    public static SceneObject Make(SceneObject original)
    {
        var originals = spare.Count > 0 ? spare.Pop() : [];
        var copy = CopyTree(original, originals);
        var pass = CopyPass.Begin();
        try
        {
            foreach (var one in originals)
                for (int i = 0; i < one.ComponentCount; i++)
                    if (one.At(i) is not Transform)
                        pass.CopyFields(one.At(i), one.At(i).CloneTarget!);
        }
        finally
        {
            // Links left behind would make Repoint lead later references to this copy, so they are
            // cleared even when copying fails.
            foreach (var one in originals)
                for (int i = 0; i < one.ComponentCount; i++)
                    one.At(i).CloneTarget = null;
        }
        pass.End();
        originals.Clear();
        spare.Push(originals);
        return copy;
    }

    /// <summary>Returns the copy of an object inside the tree, or the object itself if it is outside.</summary>
    public static EngineObject? Repoint(EngineObject? reference) => reference switch
    {
        SceneComponent { CloneTarget: { } copy } => copy,
        SceneObject { Transform.CloneTarget: { } copy } => copy.SceneObject,
        _ => reference,
    };

    static SceneObject CopyTree(SceneObject original, List<SceneObject> originals)
    {
        originals.Add(original);
        var copy = original.CopyAsleep();
        var transform = original.Transform;
        for (int i = 0; i < transform.ChildCount; i++)
            CopyTree(transform.Child(i).SceneObject, originals).Transform.PlaceBelow(copy.Transform, false);
        return copy;
    }
}
