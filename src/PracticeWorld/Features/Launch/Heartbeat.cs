namespace PracticeWorld.Features;

/// <summary>Client and server ask each other regularly whether the connection still works.</summary>
sealed class Heartbeat : Feature
{
    const double SecondsBetweenBeats = 5;
    double secondsSinceBeat;

    void Answer(Session session, C0104_tagCOnlineReturn sign) => session.Send(new H0111_tagOnlineReply());

    public override void OnUpdate(double seconds)
    {
        if ((secondsSinceBeat += seconds) < SecondsBetweenBeats) return;
        secondsSinceBeat = 0;
        foreach (var session in World.Sessions.Where(session => session.Account is not null)) session.Send(new H0113_tagServerHeart());
    }
}
