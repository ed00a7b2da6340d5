namespace PracticeWorld.Features;

/// <summary>Client and server ask each other regularly whether the connection still works.</summary>
sealed class Heartbeat : Feature
{
    const double AskEvery = 5;
    double waited;

    void Answer(Session session, C0104_tagCOnlineReturn sign) => session.Send(new H0111_tagOnlineReply());

    public override void OnUpdate(double seconds)
    {
        if ((waited += seconds) < AskEvery) return;
        waited = 0;
        foreach (var session in World.Sessions.Where(session => session.Account is not null)) session.Send(new H0113_tagServerHeart());
    }
}
