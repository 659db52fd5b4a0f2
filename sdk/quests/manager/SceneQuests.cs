namespace Vantor.SDK;

/// <summary>The quest lists of a scene. They stand in its <see cref="SceneData"/> under the key "qst".</summary>
public class SceneQuests
{
    public QuestManager.QuestList[] Lists = [];
}
