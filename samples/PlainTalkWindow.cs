namespace Vantor.Samples;

/// <summary>A second talk window, which shows the list spawner.</summary>
public class PlainTalkWindow : UIConversation;
