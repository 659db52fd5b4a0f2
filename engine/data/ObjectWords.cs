/*
 * Applies the words of an ObjectPlan to the SceneObject made from it. Placement words go to
 * PlaceWords, `active` and `static` are read as bool through the DataReader, and the tag and layer
 * come from the node's text. A word that matches no case is passed over without a report.
 */
namespace Vantor.Engine;

/// <summary>Reads the lower-case keys that belong to an object itself: its place, `active`, its layer and its tag.</summary>
static class ObjectWords
{
    public static void Apply(ObjectPlan plan, SceneObject made, DataReader reader)
    {
        // A rectangle without a `rect` key fills its parent.
        if (made.Transform is RectTransform rect && plan.Word("rect") == null)
            PlaceWords.Fill(rect, default);
        foreach (var word in plan.Words)
            switch (word.Key)
            {
                case "rect" or "place":
                    PlaceWords.Apply(made.Transform, word.Key, word.Value);
                    break;
                // A value that does not read as a bool fails the pattern, so the object keeps its
                // state.
                case "active" when reader.Read(typeof(bool), word.Value, null, word.Key) is bool active:
                    made.SetActive(active);
                    break;
                case "static" when reader.Read(typeof(bool), word.Value, null, word.Key) is bool still:
                    made.IsStatic = still;
                    break;
                case "tag":
                    made.Tag = word.Value.Text;
                    break;
                case "layer":
                    SetLayer(made, word.Value);
                    break;
            }
    }

    static void SetLayer(SceneObject made, DataNode node)
    {
        // A number is tried before a name: `5` gives layer 5, while `32` is out of range, so it is
        // reported and the layer stays as it was.
        int layer = int.TryParse(node.Text, out int number) ? number : Layers.Of(node.Text);
        if (layer is >= 0 and <= 31)
            made.Layer = layer;
        else
            DataProblems.Report(node, $"there is no layer '{node.Text}'");
    }
}
