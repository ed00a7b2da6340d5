using System.Text.RegularExpressions;

namespace Vexal.UI;

/// <summary>Who may speak, and the messages that are spoken.</summary>
public partial class ChatCenter : Model
{
    /// <summary>A message that can be heard: its number and its length.</summary>
    [GeneratedRegex("<v=([0-9]+)_([0-9]+)>")] public static partial Regex s_VoiceRegex { get; }

    /// <summary>The server forbids the hero to speak.</summary>
    [StandIn("Social/Chat")] public bool IsChatBanned => false;

    /// <summary>The client itself keeps him quiet for a while.</summary>
    [StandIn("Social/Chat")] public bool IsClientBan(ChatInfoType channel) => false;
}
