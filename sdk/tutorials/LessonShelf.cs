namespace Vantor.SDK;

/// <summary>Puts lessons into its scene. A lesson without a save key gets the name of its file as one.</summary>
public class LessonShelf : SceneComponent
{
    [Stored] List<Tutorial> Lessons = [];

    protected override void WhenCreated()
    {
        foreach (var lesson in Lessons)
        {
            // On the template, so that other lessons which name it find the same key.
            if (lesson.SavegameKey.Length == 0)
                lesson.SavegameKey = lesson.ObjectName;
            lesson.SceneObject.Clone(Transform).ObjectName = lesson.ObjectName;
        }
    }
}
