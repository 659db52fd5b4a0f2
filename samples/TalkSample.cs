namespace Vantor.Samples;

/// <summary>Plays the talks, dialogues and picture stories of the sample page.</summary>
public class TalkSample : SceneComponent
{
    public void Talk(string talk) => ConversationDatabase.Get(talk).Create().Begin();

    /// <summary>Plays a talk in the window whose speakers stand in plain lists.</summary>
    public void PlainTalk(string talk) => ConversationDatabase.Get(talk).Create().Begin(WindowBase.GetElement<PlainTalkWindow>());

    public void Comic(string title) => WindowBase.GetElement<UIComics>().TryShow(title);

    public void Interact(string guid) => Event.FindByGUID(guid).Activate(null);
}
