using System.Net.Sockets;

namespace PracticeWorld;

/// <summary>One connection of a player, to the game server or to the cross-server.</summary>
public sealed class Session
{
    readonly PracticeServer world;
    readonly FrameLink link;
    readonly GameNetEncode encoder = new();
    readonly Queue<(double Due, byte[] Frame)> delayedFrames = [];

    internal Session(PracticeServer world, Socket socket, ServerType server)
    {
        (this.world, Server) = (world, server);
        link = new(socket, OnReceived, () => world.Post(() => world.OnSessionEnded(this)));
        link.Start($"Practice world, {server}");
    }

    public ServerType Server { get; }
    public bool IsOpen => link.Open;
    /// <summary>The account that has logged in, or null before the login.</summary>
    public Account? Account { get; set; }
    /// <summary>The hero with whom the player has entered the world, or null.</summary>
    public Hero? Hero { get; private set; }
    public bool IsKicked { get; private set; }
    /// <summary>When the client last sent a record.</summary>
    public double LastReceived { get; private set; } = Clocks.ExactReal;

    /// <summary>Called on the receiving thread. Records must be decrypted in their order, and are then handled on the server's thread.</summary>
    void OnReceived(byte[] payload)
    {
        encoder.ServerXorSub(payload);
        world.Post(() =>
        {
            LastReceived = Clocks.ExactReal;
            if (!IsKicked) world.Handle(this, payload);
        });
    }

    public void Send(GameNetPackBasic record)
    {
        if (world.Faults.SendsNothing) return;
        if (record.dataBytes is null) record.WriteToBytes();
        var frame = Framing.Pack(encoder.ServerXorAdd(record.ToPlainBytes()));
        if (world.Faults.Delay > 0 || delayedFrames.Count > 0) delayedFrames.Enqueue((Clocks.ExactReal + world.Faults.Delay, frame));
        else link.Send(frame);
    }

    internal void SendDelayed()
    {
        while (delayedFrames.TryPeek(out var next) && next.Due <= Clocks.ExactReal) link.Send(delayedFrames.Dequeue().Frame);
    }

    /// <summary>
    /// Closes the connection after sending the reason, an id of the table KickOutReason. Further records of the client are ignored.
    /// </summary>
    public void Kick(byte reason)
    {
        Send(new H0104_tagServerDisconnect { Reason = reason });
        IsKicked = true;
        link.CloseAfterSending();
    }

    public void Close() => link.Close();

    internal void AttachHero(Hero hero)
    {
        Hero = hero;
        if (Server == ServerType.Main) hero.MainSession = this; else hero.CrossSession = this;
    }

    internal void DetachHero()
    {
        if (Hero is null) return;
        if (Hero.MainSession == this) Hero.MainSession = null;
        if (Hero.CrossSession == this) Hero.CrossSession = null;
    }
}
