-- The first script. What others rely on at once belongs here.
function LaunchStart()
    LogBook.Info('Scripts started')
end
